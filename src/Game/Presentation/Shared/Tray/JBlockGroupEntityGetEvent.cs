namespace Lumaret.Presentation.Shared;

/// <summary>Asks the tray for the group in a slot. Nobody answers for an empty one.</summary>
public sealed class JBlockGroupEntityGetEvent : GameEvent
{
    public int Index { get; private set; }

    public Action<BlockGroupEntity> CallBack { get; private set; } = static _ => { };

    public static JBlockGroupEntityGetEvent Create(int index, Action<BlockGroupEntity> callBack)
    {
        var happened = Host.Current.Pool.Acquire<JBlockGroupEntityGetEvent>();
        (happened.Index, happened.CallBack) = (index, callBack);
        return happened;
    }

    public override void Clear() => CallBack = static _ => { };
}
