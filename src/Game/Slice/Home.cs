using Lumaret.Engine.Input;
using Lumaret.Engine.Templates;

namespace Lumaret.Slice;

/// <summary>The home page.</summary>
public sealed class Home : Component
{
    public required Button Classic { get; set; }

    public required Button Adventure { get; set; }
}

/// <summary>Shows the home page until the player begins a round.</summary>
public sealed class HomeProcedure : Procedure
{
    private Home? home;

    protected override void OnEnter()
    {
        home = Host.Assets.Get<Template>("home").Place(Host.Root).Get<Home>();
        home.Classic.Clicked += ChangeState<RoundProcedure>;
        home.Adventure.Clicked += ChangeState<RoundProcedure>; // there is only one kind of round so far
        // Read once the page can be seen, a round has its pictures ready when it begins.
        Host.AtEndOfFrame(() => Host.Assets.Get<Template>("play"));
    }

    protected override void OnLeave(bool isShutdown) => home?.Object.Destroy();
}
