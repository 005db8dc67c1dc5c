namespace Lumaret.Ads;

/// <summary>Notices clicks on ads that no player makes. There are no such ads yet.</summary>
public sealed class IVTManager : SingletonScript<IVTManager>
{
    public void Init() { }
}
