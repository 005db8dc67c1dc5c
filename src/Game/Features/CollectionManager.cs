using Lumaret.Core;

namespace Lumaret.Features;

/// <summary>Stars that come with the groups and are collected with their lines. None are dealt yet.</summary>
public sealed class CollectionManager : SingletonPrefsData<CollectionManager>
{
    /// <summary>Whether stars are dealt in this round.</summary>
    public bool CollectSwitch => false;

    public override string GetModuleKey() => "CollectionManager";

    public void Init() { }

    public void RefreshNv() { }

    public void SetGameData(GameData gameData) { }

    public void OnEnterMainGame() { }

    public void OnEnterGame() { }

    public void StartNewGame() { }

    /// <summary>Decides how many stars the next tray brings.</summary>
    public void BeforeGenBlock() { }

    /// <summary>Turns some blocks of a new group into stars.</summary>
    public List<BlockData> GetCollectBlock(List<BlockData> blockData) => blockData;

    /// <summary>Takes the stars from lines that are about to be cleared.</summary>
    public void CollectCollectibles(int[,] board, IReadOnlyList<int> canClearLines) { }

    public void TryToReward() { }
}
