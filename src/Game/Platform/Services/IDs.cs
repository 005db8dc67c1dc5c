namespace Lumaret.Platform;

/// <summary>What kind of id a customer id is.</summary>
public enum CUIDType
{
    GAID = 0,
    UUID = 1,
    IDFA = 2,
    IDFV = 3,
    NULL = 4,
}

public enum IDsError
{
    NOT_ERR = 0,
    NOT_INIT = 1,
    NOT_GOT = 2,
    INIT_ERR = 3,
    AF_ERR = 4,
}

/// <summary>Takes an id that was asked for, on a thread of the id service's choosing.</summary>
public abstract class Callback<T>
{
    public abstract void OnComplete(T result);
}

/// <summary>The ids under which services outside know this installation: one random id of our own, and those that they give it.</summary>
public sealed class IDs : SingletonScript<IDs>
{
    private const string AppInstanceIdKey = "FirebaseAppInstanceIdKey";

    private static OutsideServices Services => Host.Current.Single<OutsideServices>();

    public ((string Id, CUIDType Type) Cuid, IDsError Error) GetCUID() => ((PlatformBridge.getDeviceId(), CUIDType.UUID), IDsError.NOT_ERR);

    public void GetCUIDAsync(Callback<((string Id, CUIDType Type) Cuid, IDsError Error)> callback)
    {
        var result = GetCUID(); // read here, as the store belongs to the main thread
        Task.Run(() => callback.OnComplete(result));
    }

    /// <summary>There is no advertising id.</summary>
    public void GetGAIDAsync(Callback<(string Id, IDsError Error)> callback) => Task.Run(() => callback.OnComplete(("", IDsError.NOT_GOT)));

    public (string Id, IDsError Error) GetAppsFlyerId()
    {
        string id = Ask(Services.Attribution, static service => service.InstallId);
        return (id, id == "" ? IDsError.AF_ERR : IDsError.NOT_ERR);
    }

    /// <summary>Empty until the analytics service has given one. It is kept, as in a later run the service may be ready late.</summary>
    public string GetAppInstanceId() => Ask(Services.Analytics, static service =>
    {
        if (service.AppInstanceId is { Length: > 0 } id)
            Host.Current.Store.Set(AppInstanceIdKey, id);
        return Host.Current.Store.Get(AppInstanceIdKey, "");
    });

    private static string Ask<T>(T? service, Func<T, string> ask) where T : class
    {
        string id = "";
        OutsideServices.Tell(service, service => id = ask(service));
        return id;
    }
}
