using System.Globalization;

namespace Lumaret.Platform;

/// <summary>Tells the social service of purchases, and keeps them until it is ready.</summary>
public sealed class FacebookSDKManager : SingletonScript<FacebookSDKManager>
{
    private const string PostBackValueKey = "PostBackValueKey";

    private List<decimal>? amounts;

    private static ISocialService? Service => Host.Current.Single<OutsideServices>().Social;

    private List<decimal> Amounts => amounts ??= PrefsHelper.GetData<List<decimal>>(PostBackValueKey, null) ?? [];

    /// <summary>Called when the player has agreed.</summary>
    public void InitFaceBook() => OutsideServices.Tell(Service, service =>
    {
        if (service.IsInitialized)
            OnReady();
        else
            service.Start(OnReady);
    });

    /// <summary>Without a service, or before the player has agreed, nothing is kept.</summary>
    public void AddPostBackValue(decimal value) => OutsideServices.Tell(Service, service =>
    {
        Amounts.Add(value);
        Save();
        if (service.IsInitialized)
            SendPostBackValue(service);
    });

    /// <summary>
    /// Forgets each amount once it is sent, so that none is reported twice. What the service does not take waits for the next time.
    /// </summary>
    private void SendPostBackValue(ISocialService service)
    {
        while (Amounts.Count > 0)
        {
            decimal amount = Amounts[0];
            service.LogPurchase(amount, "USD");
            Amounts.RemoveAt(0);
            Save();
            PlatformBridge.logESEvent("fb_purchase", new() { ["revenue"] = amount.ToString(CultureInfo.InvariantCulture) });
        }
    }

    private void OnReady() => OutsideServices.Tell(Service, service =>
    {
        if (!service.IsInitialized)
            return;
        service.ActivateApp();
        SendPostBackValue(service);
    });

    private void Save()
    {
        PrefsHelper.SetData(PostBackValueKey, Amounts);
        Host.Current.Store.FlushSoon();
    }
}
