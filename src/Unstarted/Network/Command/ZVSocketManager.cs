using System.Net.WebSockets;
using System.Text;
using Lumaret.Foundation.Runtime;

namespace Lumaret.Network;

public enum SocketStatus
{
    Unknown,
    Connecting,
    Connected,

    /// <summary>It could not be opened, or broke.</summary>
    Error,

    /// <summary>One side has closed it.</summary>
    Disconnect,
}

/// <param name="Host">The address of the command server.</param>
public sealed record WebSocketConfiguration(string Host)
{
    /// <summary>For one attempt to connect.</summary>
    public TimeSpan ConnectionTimeout { get; init; } = TimeSpan.FromSeconds(20);

    /// <summary>The number of attempts.</summary>
    public int RetryCount { get; init; } = 3;

    /// <summary>The seconds between two of them.</summary>
    public float RetryInterval { get; init; } = 5;

    /// <summary>After this time without a command the server is told that the game is still there.</summary>
    public TimeSpan PingInterval { get; init; } = TimeSpan.FromSeconds(15);

    /// <summary>Some servers never answer when the game takes its leave.</summary>
    public TimeSpan ClosingTimeout { get; init; } = TimeSpan.FromSeconds(5);
}

/// <summary>
/// The connection to a command server. Commands wait until the server has accepted the sign-up, which the user of the
/// channel sends first. When a connection has ended, he opens the next. It is called in frames, and calls back there.
/// </summary>
public sealed class ZVSocketManager : Singleton<ZVSocketManager>
{
    private const int AcknowledgeCommand = 22000;

    private static readonly Logger NetLog = new("ZVNetworkManager");

    private readonly Host host = Host.Current;
    private Connection? connection;

    /// <summary>An answer, or something that the server says on its own.</summary>
    public event Action<CommandReply>? Received;

    /// <summary>With the reason, where there is one.</summary>
    public event Action<SocketStatus, string>? OnConnectionStateChange;

    public SocketStatus Status { get; private set; }

    /// <summary>Ends when the connection stands, or with the error of the last attempt.</summary>
    public IAwaiter OpenSocketAsync(WebSocketConfiguration configuration)
    {
        var opening = new SimpleAsyncOperation();
        if (Status == SocketStatus.Connecting)
            opening.SetError("Status is connecting");
        else if (connection is { IsLeaving: true })
            opening.SetError("Status is closing");
        else if (connection != null)
            opening.Done();
        else
            _ = Open(connection = new Connection(host, configuration), opening);
        return opening;
    }

    /// <summary>Ends when the connection is gone.</summary>
    public async IAwaiter CloseAsync()
    {
        if (connection is not { } closing)
            return;
        await closing.TakeLeave(isStanding: Status == SocketStatus.Connected);
        await closing.Ended;
    }

    /// <summary>Lets the commands go that have waited for the sign-up.</summary>
    public void AcceptSignUp() => connection?.SignUp.Done();

    /// <returns>Whether the command has gone out.</returns>
    public async Task<bool> Send(int requestType, byte[] data)
    {
        if (connection is not { } to)
            return false;
        if (requestType != InnerSerializer.SignUp)
            await to.SignUp;
        return await to.Send(frames => frames.Write(requestType, data));
    }

    /// <summary>Tells the server that something has arrived, where it wants to know.</summary>
    public void Acknowledge(CommandReply reply)
    {
        if (reply.PushId == "")
            return;
        var body = new Dictionary<string, object?> { ["msgId"] = reply.PushId, ["cmd"] = reply.RequestType, [NetGUID.NAME] = NetGUID.Instance.Generate() };
        _ = Send(AcknowledgeCommand, Encoding.UTF8.GetBytes(ZorvaneJson.Serialize(body) ?? ""));
    }

    private async Task Open(Connection to, SimpleAsyncOperation opening)
    {
        Change(SocketStatus.Connecting, "");
        if (await to.Open() is { } hindrance)
        {
            End(to, SocketStatus.Error, hindrance);
            opening.SetError(hindrance);
            return;
        }
        Change(SocketStatus.Connected, "");
        opening.Done();
        string? fault = await to.Receive(reply =>
        {
            Acknowledge(reply);
            host.Try(static heard => heard.Received?.Invoke(heard.reply), (Received, reply));
        });
        End(to, fault == null ? SocketStatus.Disconnect : SocketStatus.Error, fault ?? to.Farewell);
    }

    private void End(Connection gone, SocketStatus status, string reason)
    {
        connection = null;
        gone.End();
        Change(status, reason);
    }

    private void Change(SocketStatus status, string reason)
    {
        Status = status;
        NetLog.Log($"websocket {status} {reason}");
        host.Try(static change => change.OnConnectionStateChange?.Invoke(change.status, change.reason), (OnConnectionStateChange, status, reason));
    }

    /// <summary>One connection, from the first attempt to open it until it is gone.</summary>
    private sealed class Connection
    {
        private readonly WebSocketConfiguration configuration;
        private readonly InnerSerializer frames = new();
        private readonly CancellationTokenSource life = new();
        private readonly SemaphoreSlim turn = new(1); // a socket sends one frame at a time
        private readonly ITimer heart;
        private ClientWebSocket socket = new();

        public Connection(Host host, WebSocketConfiguration configuration)
        {
            this.configuration = configuration;
            heart = host.Clock.CreateTimer(_ => host.Post(() => _ = Beat()), null, Timeout.InfiniteTimeSpan, Timeout.InfiniteTimeSpan);
        }

        public SimpleAsyncOperation SignUp { get; } = new();

        public SimpleAsyncOperation Ended { get; } = new();

        /// <summary>Whether it is being closed, for which the server may take its time.</summary>
        public bool IsLeaving { get; private set; }

        /// <summary>What the server has said when it closed the connection.</summary>
        public string Farewell => socket.CloseStatusDescription ?? "";

        /// <returns>What the last attempt has met, or null.</returns>
        public async Task<string?> Open()
        {
            if (!Uri.TryCreate(configuration.Host, UriKind.Absolute, out var address))
                return NullAsyncOperation.DefaultObject.Error;
            for (int attempt = 1; ; attempt++)
                try
                {
                    using var patience = CancellationTokenSource.CreateLinkedTokenSource(life.Token);
                    patience.CancelAfter(configuration.ConnectionTimeout);
                    socket = new ClientWebSocket { Options = { KeepAliveInterval = TimeSpan.Zero } }; // the heartbeat is ours
                    await socket.ConnectAsync(address, patience.Token);
                    return null;
                }
                catch (Exception e) // a network fails in many ways
                {
                    socket.Dispose();
                    if (attempt >= configuration.RetryCount || life.IsCancellationRequested)
                        return e.Message;
                    await AwaitAsync.Delay(configuration.RetryInterval);
                }
        }

        /// <summary>Hands on what the server says, until the connection ends.</summary>
        /// <returns>Why it broke, or null when one side has closed it.</returns>
        public async Task<string?> Receive(Action<CommandReply> handle)
        {
            byte[] buffer = new byte[5120];
            var replies = new List<CommandReply>();
            try
            {
                while (true)
                {
                    var arrived = await socket.ReceiveAsync(buffer, life.Token);
                    if (arrived.MessageType == WebSocketMessageType.Close)
                        break;
                    if (arrived.MessageType != WebSocketMessageType.Binary)
                        continue;
                    string? fault = frames.Read(buffer.AsSpan(0, arrived.Count), replies);
                    replies.ForEach(handle);
                    replies.Clear();
                    if (fault != null)
                        return fault;
                }
                if (socket.State == WebSocketState.CloseReceived)
                    await socket.CloseOutputAsync(WebSocketCloseStatus.NormalClosure, "", life.Token);
                return null;
            }
            catch (OperationCanceledException)
            {
                return null; // it has been closed here, and the server did not answer
            }
            catch (WebSocketException e)
            {
                return e.Message;
            }
        }

        /// <summary>Sends a frame, after those before it.</summary>
        /// <returns>Whether it has gone out.</returns>
        public async Task<bool> Send(Func<InnerSerializer, byte[]> write)
        {
            await turn.WaitAsync();
            try
            {
                await socket.SendAsync(write(frames), WebSocketMessageType.Binary, endOfMessage: true, life.Token);
                heart.Change(configuration.PingInterval, Timeout.InfiniteTimeSpan);
                return true;
            }
            catch (Exception e) when (e is WebSocketException or OperationCanceledException or InvalidOperationException) // the last: it is not open
            {
                return false;
            }
            finally
            {
                turn.Release();
            }
        }

        /// <summary>Tells the server that the connection is no longer needed.</summary>
        public async Task TakeLeave(bool isStanding)
        {
            IsLeaving = true;
            if (!isStanding)
            {
                life.Cancel();
                return;
            }
            life.CancelAfter(configuration.ClosingTimeout);
            try
            {
                await socket.CloseOutputAsync(WebSocketCloseStatus.NormalClosure, "", life.Token);
            }
            catch (Exception e) when (e is WebSocketException or OperationCanceledException or InvalidOperationException)
            {
                NetLog.Log($"websocket is gone already: {e.Message}");
            }
        }

        public void End()
        {
            heart.Dispose();
            socket.Dispose();
            SignUp.Cancel(); // what has waited for it finds no connection
            Ended.Done();
        }

        private async Task Beat()
        {
            await SignUp;
            await Send(static frames => frames.WriteHeart());
        }
    }
}
