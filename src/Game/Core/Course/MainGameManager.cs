namespace Lumaret.Core;

/// <summary>Where views and managers find the classic game that have no other way to it.</summary>
public sealed class MainGameManager : SingletonScript<MainGameManager>
{
    /// <summary>Null until the classic game has been set up.</summary>
    public IGameDataGetter? MainGameDataGetter { get; private set; }

    public void Init(IGameDataGetter gameDataGetter) => MainGameDataGetter = gameDataGetter;
}
