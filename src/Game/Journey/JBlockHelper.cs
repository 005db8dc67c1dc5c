namespace Lumaret.Journey;

/// <summary>Knows the kinds of blocks in levels. Nothing to do until there are levels.</summary>
public sealed class JBlockHelper : SingletonScript<JBlockHelper>
{
    public void Init() { }
}
