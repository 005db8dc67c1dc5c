using System.Text.RegularExpressions;
using Lumaret.AdEvents;
using Lumaret.Foundation.Runtime;
using Lumaret.Network;
using Newtonsoft.Json.Linq;

namespace Lumaret.Tests.Network;

public sealed class CommandChannelTests : IDisposable
{
    private const int SignUp = 1000, Ask = 7, News = 8, Acknowledge = 22000;

    private readonly HeadlessHost host = TestHost.Create();
    private readonly List<object?> news = [];
    private readonly ZVSocketManager socket;
    private readonly ResponseHandlerManager channel;

    public CommandChannelTests()
    {
        (socket, channel) = InFrame(static () => (ZVSocketManager.Instance, ResponseHandlerManager.Instance));
        channel.RegisterDecoder(Ask, ResponseHandlerManager.JsonDecode);
        channel.RegisterDecoder(News, ResponseHandlerManager.JsonDecode, response => news.Add(response.Result));
    }

    public void Dispose() => host.Dispose();

    [Fact]
    public async Task A_conversation_and_another_after_the_connection_is_cut()
    {
        await using var server = await CommandServer.Start();
        NetGUID.Instance.SetUserId("player 7");
        for (int connection = 1; connection <= 2; connection++)
        {
            Assert.Equal("", Wait(InFrame(() => socket.OpenSocketAsync(Configure(server)))));
            // Commands wait for the sign-up, and their answers come from the last to the first, in one piece.
            var requests = Enumerable.Range(0, 10).Select(number => InFrame(() => channel.SendMessageAsyc(Ask, new() { ["number"] = number }))).ToArray();
            AcceptSignUp(server);
            var asked = requests.Select(_ => Hear(server, Ask)).ToArray();
            Assert.Equal(Enumerable.Range(0, 10), asked.Select(static values => (int)values["number"]!));
            server.Send([.. asked.Reverse().Select(static values => CommandServer.Frame(Ask, Answer(values, $"\"no. {values["number"]}\"")))]);
            Assert.Equal(Enumerable.Range(0, 10).Select(static number => $"no. {number}"), requests.Select(request => Wait(request) + request.Result?.Result));

            server.Send(CommandServer.Frame(News, """{"data": "sunny"}""", pushId: "p1"));
            var told = Hear(server, Acknowledge);
            Assert.Equal(("p1", News), ((string?)told["msgId"], (int)told["cmd"]!));
            Assert.Equal(Enumerable.Repeat("sunny", connection), news);

            Assert.Equal("Timed Out", Wait(InFrame(() => channel.SendMessageAsyc(Ask, timeout: 0.1f))));
            Hear(server, Ask); // perhaps only now
            Hear(server, CommandServer.Heartbeat);

            var first = InFrame(() => channel.SendMessageAsyc(Ask));
            Assert.Same(first, InFrame(first.ResendAsync)); // it still waits
            var sent = Hear(server, Ask);
            Assert.StartsWith("c_player 7_", (string?)sent["request_id"]);
            Assert.Equal($"{sent}", $"{Hear(server, Ask)}");
            server.Send(CommandServer.Frame(Ask, Answer(sent, "1")));
            Assert.Equal("", Wait(first));
            var again = InFrame(first.ResendAsync);
            Assert.Equal($"{sent}", $"{Hear(server, Ask)}");
            server.Send(CommandServer.Frame(Ask, Answer(sent, "2")));
            Assert.Equal("2", Wait(again) + again.Result?.Result);

            var lost = InFrame(() => channel.SendMessageAsyc(Ask));
            server.Cut();
            Assert.EndsWith("websock is not open yet!", Wait(lost));
            Assert.Equal(SocketStatus.Error, socket.Status);
        }
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public async Task A_connection_can_be_closed_even_if_the_server_does_not_answer(bool isRude)
    {
        await using var server = await CommandServer.Start();
        server.IsRude = isRude;
        Wait(InFrame(() => socket.OpenSocketAsync(Configure(server))));
        var held = InFrame(() => channel.SendMessageAsyc(Ask)); // there was no sign-up
        var (closing, hasty) = InFrame(() => (socket.CloseAsync(), socket.OpenSocketAsync(Configure(server))));
        Assert.Equal("Status is closing", hasty.Error);
        Wait(closing);
        Assert.EndsWith("websock is not open yet!", Wait(held));
        Assert.Equal(SocketStatus.Disconnect, socket.Status);
        Assert.Equal("", Wait(InFrame(() => socket.OpenSocketAsync(Configure(server)))));
    }

    [Fact]
    public async Task A_server_that_talks_nonsense_is_left()
    {
        await using var server = await CommandServer.Start();
        Wait(InFrame(() => socket.OpenSocketAsync(Configure(server))));
        AcceptSignUp(server);
        string reason = "";
        socket.OnConnectionStateChange += (status, why) => reason += $"{status}: {why}";
        server.Send([1, 0, 3, 0, 7, 200, 247, 0, 0]);
        Assert.True(SpinWait.SpinUntil(() => { host.Step(); return reason != ""; }, 20_000));
        Assert.Equal("Error: BinaryParse unknown type:247, CommonId:7, commandType:7, Code:200", reason);
    }

    [Theory]
    [InlineData("", "NullAsyncOperation")]
    [InlineData("ws://127.0.0.1:1", "Unable to connect to the remote server")] // nobody listens there
    public void An_open_that_fails_does_not_hinder_the_next(string address, string error)
    {
        for (int attempt = 0; attempt < 2; attempt++)
        {
            var opening = InFrame(() => socket.OpenSocketAsync(new WebSocketConfiguration(address)));
            if (!opening.IsDone)
                Assert.Equal("Status is connecting", InFrame(() => socket.OpenSocketAsync(new WebSocketConfiguration(address))).Error);
            Assert.Equal(error, Wait(opening));
            Assert.Equal(SocketStatus.Error, socket.Status);
        }
    }

    [Theory]
    [InlineData(10, 10002, "websock is not open yet!")]
    [InlineData(40000, 10004, "input data error, serialize result is null!")]
    public void A_command_that_cannot_be_sent_is_answered(int length, int code, string error)
    {
        var request = InFrame(() => channel.SendMessageAsyc(Ask, new() { ["text"] = new string('x', length) }));
        Assert.Contains("Result is null", request.Error); // reading it changes nothing
        Wait(request);
        Assert.EndsWith(",error:" + error, request.Error);
        Assert.Equal(code, request.Result!.Code);
        Assert.Equal("null", InFrame(() => channel.SendMessageAsyc(12345)).Error); // nobody could read the answer
    }

    [Theory]
    [InlineData(200, """{"meta": {"code": 0}, "data": {"a": 1}}""", 200, "", "{\"a\":1,\"SocketNetDuration\":ms}")]
    [InlineData(200, """{"meta": {"code": 401, "error_message": "who?"}}""", 401, "who?", "{\"meta\":{\"code\":401,\"error_message\":\"who?\"},\"SocketNetDuration\":ms}")]
    [InlineData(200, """{"meta": {"code": "x"}, "data": 7}""", 200, "The input string 'x' was not in a correct format.", "7")]
    [InlineData(200, "[1]", 200, "", "null")]
    [InlineData(500, "broken", 500, "broken", "null")]
    [InlineData(500, null, 500, "data is null", "null")]
    public void An_answer_without_an_id_is_that_to_the_only_request(int code, string? body, int expected, string error, string result)
    {
        var request = InFrame(() => channel.SendMessageAsyc(Ask));
        channel.HandleResponse(new Response(Ask, code, body == null ? null : System.Text.Encoding.UTF8.GetBytes(body)));
        string? found = ZorvaneJson.Serialize(request.Result!.Result);
        Assert.Equal((expected, error, result), (request.Result.Code, request.Result.Error, Regex.Replace(found!, """(?<=Duration":)[\d.E-]+""", "ms")));
    }

    [Fact]
    public void Answers_are_read_as_their_command_wants_it_until_nobody_wants_them()
    {
        (Func<byte[], object?> Decode, byte[] Data, Func<object?, object?> Read)[] forms =
        [
            (ResponseHandlerManager.JsonDecode, """{"data": "hällo"}"""u8.ToArray(), static result => result),
            (ResponseHandlerManager.StringDecode, "hällo"u8.ToArray(), static result => result),
            (ResponseHandlerManager.PBDecode<GEvent>(EventV1.Instance), EventV1.Write(new GEvent { EventName = "hällo" }), static result => ((GEvent?)result)?.EventName),
        ];
        foreach (var (decode, data, read) in forms)
        {
            channel.RegisterDecoder(Ask, decode);
            var request = InFrame(() => channel.SendMessageAsyc(Ask));
            channel.HandleResponse(new Response(Ask, 200, data));
            Assert.Equal("hällo", read(request.Result!.Result));
        }
        var waiting = InFrame(() => channel.SendMessageAsyc(Ask));
        channel.UnRegisterDecoder(Ask);
        Assert.Equal((AwaiterError.Cancel, false, true), (waiting.Error, channel.HasDecoder(Ask), channel.HasDecoder(News)));
    }

    [Fact]
    public async Task Answers_come_by_http_as_well_and_a_bad_one_harms_no_connection()
    {
        await using var server = await CommandServer.Start();
        Wait(InFrame(() => socket.OpenSocketAsync(Configure(server))));
        AcceptSignUp(server);
        byte[] body = [1, 2, 3, 4, .. CommandServer.Frame(News, """{"data": "rain"}""")];
        await using var web = await TestServer.Start(context => context.Response.Body.WriteAsync(body).AsTask());
        Assert.Equal("rain", ((Dictionary<string, object?>)Fetch()!)["data"]);
        body = [1, 2, 3, 4, .. CommandServer.Frame(News, "[]"), .. CommandServer.Frame(News, """{"data": "snow"}""")];
        Assert.Null(Fetch()); // the first answer counts, even if it says nothing
        body = [1, 2, 3, 4, 1, 0, 3, 0, 250, 9, 0, 0, 0]; // ends within its command
        Assert.Equal(body, Fetch());
        Assert.Equal(["rain", null, "snow"], news);
        Assert.Equal(SocketStatus.Connected, socket.Status);

        object? Fetch()
        {
            var fetching = Task.Run(() => ZVHttpManager.Instance.SendMessageAsync(RequestType.REQUEST_ProtoBuf, web.Url));
            Assert.True(SpinWait.SpinUntil(() => { host.Step(); return fetching.IsCompleted; }, 20_000));
            return fetching.GetAwaiter().GetResult().Data;
        }
    }

    private static WebSocketConfiguration Configure(CommandServer server) =>
        new(server.Url) { PingInterval = TimeSpan.FromMilliseconds(50), ClosingTimeout = TimeSpan.FromMilliseconds(300) };

    private static string Answer(JObject values, string data) => $$"""{"meta": {"code": 0, "request_id": "{{values["request_id"]}}"}, "data": {{data}}}""";

    private void AcceptSignUp(CommandServer server)
    {
        var request = InFrame(() => channel.SendMessageAsyc(SignUp));
        server.Send([9, 9, 9, 9], CommandServer.Frame(SignUp, Answer(Hear(server, SignUp), "{}")));
        Assert.Equal("", Wait(request));
    }

    /// <summary>The channel is used within frames, as the game does.</summary>
    private T InFrame<T>(Func<T> call)
    {
        var called = new List<T>();
        host.Post(() => called.Add(call()));
        host.Step();
        return called[0];
    }

    /// <returns>The operation's error.</returns>
    private string Wait(IAwaiter operation)
    {
        Assert.True(SpinWait.SpinUntil(() => { host.Step(); return operation.IsDone; }, 20_000));
        return operation.Error;
    }

    /// <summary>The values of the next such command that the server hears.</summary>
    private JObject Hear(CommandServer server, int command)
    {
        (int Command, JObject Values) heard = (0, []);
        Assert.True(SpinWait.SpinUntil(() => { host.Step(); return server.Heard.TryDequeue(out heard) && heard.Command == command; }, 20_000));
        return heard.Values;
    }
}
