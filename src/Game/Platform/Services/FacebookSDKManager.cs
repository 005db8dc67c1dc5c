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
    public void InitFaceBook()
    {
        if (Service is { IsInitialized: true })
            OnReady();
        else
            Service?.Start(OnReady);
    }

    /// <summary>Without a service, or before the player has agreed, nothing is kept.</summary>
    public void AddPostBackValue(decimal value)
    {
        if (Service is not { } service || !PlatformBridge.GetGranted())
            return;
        Amounts.Add(value);
        Save();
        if (service.IsInitialized)
            SendPostBackValue(service);
    }

    /// <summary>Forgets each amount once it is sent, so that none is reported twice.</summary>
    private void SendPostBackValue(ISocialService service)
    {
        try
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
        catch (Exception fault) // the rest waits for the next time
        {
            Logging.LogError(fault);
        }
    }

    private void OnReady()
    {
        if (Service is not { IsInitialized: true } service)
            return;
        service.ActivateApp();
        SendPostBackValue(service);
    }

    private void Save()
    {
        PrefsHelper.SetData(PostBackValueKey, Amounts);
        Host.Current.Store.Flush();
    }
}
