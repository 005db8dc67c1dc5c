using System.Collections.Concurrent;
using System.Net.WebSockets;
using System.Text;
using Microsoft.AspNetCore.Http;
using Newtonsoft.Json.Linq;

namespace Lumaret.Tests.Network;

/// <summary>The other side of the command channel. It knows frames by their bytes alone.</summary>
internal sealed class CommandServer : IAsyncDisposable
{
    public const int Heartbeat = 0;

    private TestServer server = null!;
    private HttpContext context = null!;
    private WebSocket socket = null!;

    public string Url => server.Url.Replace("http", "ws");

    /// <summary>Whether it does not answer when the game takes its leave.</summary>
    public bool IsRude { get; set; }

    /// <summary>The commands that have come, with their values.</summary>
    public ConcurrentQueue<(int Command, JObject Values)> Heard { get; } = [];

    public static async Task<CommandServer> Start()
    {
        var made = new CommandServer();
        made.server = await TestServer.Start(made.Listen);
        return made;
    }

    /// <summary>An answer with a JSON text.</summary>
    public static byte[] Frame(int command, string json, string pushId = "")
    {
        byte[] text = Encoding.UTF8.GetBytes(json);
        byte[] push = pushId == "" ? [] : [0xFA, (byte)pushId.Length, .. Encoding.UTF8.GetBytes(pushId)];
        byte[] content = [0xF0, .. Short(command), 200, 0xFB, .. Short(text.Length), .. text, .. push];
        return [1, 0, .. Short(content.Length), .. content, 0, 0];
    }

    public void Send(params byte[][] frames) => socket.SendAsync(frames.SelectMany(static f => f).ToArray(), WebSocketMessageType.Binary, true, default).Wait();

    public void Cut() => context.Abort();

    public ValueTask DisposeAsync() => server.DisposeAsync();

    private static byte[] Short(int value) => [(byte)value, (byte)(value >> 8)];

    private async Task Listen(HttpContext context)
    {
        this.context = context;
        socket = await context.WebSockets.AcceptWebSocketAsync();
        byte[] buffer = new byte[40000];
        int signature = 4; // before the first command
        while (await socket.ReceiveAsync(buffer, context.RequestAborted) is { MessageType: WebSocketMessageType.Binary, Count: var end })
        {
            byte[] frame = buffer[signature..end];
            signature = 0;
            Heard.Enqueue(frame[0] == 0 ? (Heartbeat, []) : (frame[5] | (frame[6] << 8), JObject.Parse(Encoding.UTF8.GetString(frame[10..^2]))));
        }
        if (IsRude)
            await Task.Delay(Timeout.Infinite, context.RequestAborted);
        await socket.CloseOutputAsync(WebSocketCloseStatus.NormalClosure, null, default);
    }
}
