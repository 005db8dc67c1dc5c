/*
 * Checks the singleton bases: two for plain classes, one for components made on demand, and one
 * for a component that belongs to a scene. Small nested classes record in OnSingletonInit what the
 * tests then read through Instance.
 */
namespace Lumaret.Tests.Foundation;

public class SingletonTests
{
    private sealed class Manager : SingletonScript<Manager>
    {
        public int Inits;

        protected override void OnSingletonInit()
        {
            // Asking for Instance during initialisation must give this same object, neither making
            // another nor waiting forever.
            Assert.Same(this, Instance);
            Interlocked.Increment(ref Inits);
        }
    }

    private sealed class Style : Singleton<Style>
    {
        public bool IsReady { get; private set; }

        protected override void OnSingletonInit()
        {
            // Gives other threads a chance to run before IsReady is set, so an instance handed out
            // too early would be noticed.
            Thread.Yield();
            IsReady = true;
        }
    }

    private sealed class Vibrator : MonoSingleton<Vibrator>
    {
        public bool IsInitialised { get; private set; }

        protected override void OnSingletonInit() => IsInitialised = true;
    }

    private sealed class Controller : SceneSingleton<Controller>;

    [Fact]
    public async Task Threads_that_ask_at_once_get_the_same_one_ready()
    {
        using var host = TestHost.Create();
        // Holds all eight threads until the last arrives. LongRunning asks for threads of their
        // own, as blocked pool threads could delay the others.
        using var start = new Barrier(8);
        var asked = await Task.WhenAll(Enumerable.Range(0, 8).Select(_ => Task.Factory.StartNew(() =>
        {
            start.SignalAndWait();
            Assert.True(Style.Instance.IsReady);
            return Manager.Instance;
        }, TaskCreationOptions.LongRunning)));
        // One distinct manager, initialised once, although eight threads asked for it.
        Assert.Equal(1, Assert.Single(asked.Distinct()).Inits);

        var before = Style.Instance;
        before.OnDispose();
        Assert.NotSame(before, Style.Instance);
    }

    [Fact]
    public void A_component_singleton_is_found_or_made_and_outlives_a_second_one()
    {
        using var host = TestHost.Create();
        var made = Vibrator.Instance;
        Assert.Same(host.Root, made.Object.Parent);
        Assert.True(made.IsInitialised);

        // Destroying a later duplicate must not clear the reference to the first.
        host.Root.AddChild("second").Add<Vibrator>().Object.Destroy();
        Assert.Same(made, Vibrator.Instance);
        // Destroying the component takes its object along, and the next request makes a new one.
        made.Destroy();
        Assert.True(made.Object.IsDestroyed);
        Assert.NotSame(made, Vibrator.Instance);
    }

    [Fact]
    public void A_scene_has_one_controller_at_a_time()
    {
        using var host = TestHost.Create();
        // Unlike Vibrator, this kind is not made on demand: Instance is null before one is added
        // and after it is destroyed.
        Assert.Null(Controller.Instance);
        var first = host.Root.AddChild("scene").Add<Controller>();
        var error = Assert.Throws<InvalidOperationException>(() => host.Root.AddChild("other").Add<Controller>());
        Assert.Equal("An instance of this singleton already exists.", error.Message);
        Assert.Same(first, Controller.Instance);
        first.Object.Destroy();
        Assert.Null(Controller.Instance);
    }
}
