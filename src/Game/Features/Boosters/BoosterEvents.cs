using Lumaret.Core;

namespace Lumaret.Features;

/// <summary>A game begins that has boosters: the bar makes their buttons.</summary>
public sealed class JBoosterShowEvent : GameEvent
{
    public IReadOnlyDictionary<BoosterType, BoosterDataBase> JBoosterDatas { get; private set; } = new Dictionary<BoosterType, BoosterDataBase>();

    public static JBoosterShowEvent Create(IReadOnlyDictionary<BoosterType, BoosterDataBase> boosters)
    {
        var happened = Host.Current.Pool.Acquire<JBoosterShowEvent>();
        happened.JBoosterDatas = boosters;
        return happened;
    }
}

/// <summary>The player wants a booster. Whoever is asked answers with <see cref="JBoosterCountChangedEvent"/>, whatever comes of it.</summary>
public sealed class JBoosterClickedEvent : GameEvent
{
    public BoosterType BoosterType { get; private set; }

    public static JBoosterClickedEvent Create(BoosterType type)
    {
        var happened = Host.Current.Pool.Acquire<JBoosterClickedEvent>();
        happened.BoosterType = type;
        return happened;
    }
}

public sealed class JBoosterCountChangedEvent : GameEvent
{
    public BoosterType BoosterType { get; private set; }

    public int Count { get; private set; }

    public static JBoosterCountChangedEvent Create(BoosterType type, int count)
    {
        var happened = Host.Current.Pool.Acquire<JBoosterCountChangedEvent>();
        (happened.BoosterType, happened.Count) = (type, count);
        return happened;
    }
}

/// <summary>Asks where the button of a booster is, for rewards that fly there. A hidden one shows itself first.</summary>
public sealed class BoosterTransformGetEvent : GameEvent
{
    public BoosterType BoosterType { get; private set; }

    /// <summary>Gets the button's icon. Nobody calls it when there is no such button.</summary>
    public Action<SceneObject> CallBack { get; private set; } = static _ => { };

    public static BoosterTransformGetEvent Create(BoosterType type, Action<SceneObject> callBack)
    {
        var happened = Host.Current.Pool.Acquire<BoosterTransformGetEvent>();
        (happened.BoosterType, happened.CallBack) = (type, callBack);
        return happened;
    }

    public override void Clear() => CallBack = static _ => { };
}

/// <summary>Whether the button of the turns shall call: the next drop can end the round, and turning would save it.</summary>
public sealed class RotateBoosterNeededEvent : GameEvent
{
    public bool IsNeeded { get; private set; }

    public static RotateBoosterNeededEvent Create(bool isNeeded)
    {
        var happened = Host.Current.Pool.Acquire<RotateBoosterNeededEvent>();
        happened.IsNeeded = isNeeded;
        return happened;
    }
}
