using Lumaret.Engine.Templates;
using Lumaret.Presentation.Shared;

namespace Lumaret.Journey.Presentation;

/// <summary>Brings home page and islands whenever they are asked for. They lie above the scenes, outlive them, and are made when they are first seen.</summary>
public sealed class HomeLayer : Component
{
    /// <summary>The template.</summary>
    public const string Page = "home/home";

    private HomeStage? stage;

    private HomeStage Stage => stage ??= Host.Assets.Get<Template>(Page).Place(Object).Get<HomeStage>();

    protected override void OnCreate()
    {
        Listen<ShowIslandEvent>((_, _) => Stage.Show());
        Listen<HideIslandEvent>((_, _) => stage?.Leave());
        Listen<ShowHomePageEvent>((_, _) => Stage.ShowPage());
        Listen<HideHomePageEvent>((_, _) => stage?.Page.Hide());
        Listen<ShowIslandBuilderEvent>((_, _) => Stage.ShowBuilder());
        Listen<HideIslandBuilderEvent>((_, _) => stage?.Builder.Close());
        Listen<IslandBuildCompleteEvent>((_, happened) => Stage.Builder.AfterFeast = happened.CallBack);
        Listen<ChangeToNextIslandEvent>((_, _) => Stage.Islands.GoOn());
        Listen<ShowComingSoonIslandEvent>((_, _) => Stage.Islands.GoOn());
    }
}
