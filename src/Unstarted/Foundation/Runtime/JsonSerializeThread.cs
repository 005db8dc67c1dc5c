using Newtonsoft.Json;

namespace Lumaret.Foundation.Runtime;

/// <summary>Turns large records into JSON without holding up the frame.</summary>
public sealed class JsonSerializeThread : SingletonScript<JsonSerializeThread>
{
    private static readonly JsonSerializerSettings WithoutDefaults = new() { DefaultValueHandling = DefaultValueHandling.Ignore };

    /// <param name="callBack">Gets the text on the main thread. When the record cannot be written, it is not called.</param>
    public void AddTask(object obj, Action<string> callBack)
    {
        var host = Host.Current;
        Task.Run(() =>
        {
            try
            {
                string text = JsonConvert.SerializeObject(obj, WithoutDefaults);
                host.Post(() => callBack(text));
            }
            catch (JsonException e)
            {
                Logging.LogError(e);
            }
        });
    }
}
