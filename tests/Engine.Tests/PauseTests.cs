/*
 * Checks that what the game saves at the last moment reaches the store's file when the host is
 * paused or disposed. Each test lets a host write into a temporary folder, disposes of it and then
 * opens the file with a store of its own.
 */
using Lumaret.Engine.Framework;
using Lumaret.Engine.Input;
using Lumaret.Engine.Scenes;

namespace Lumaret.Engine.Tests;

public class PauseTests
{
    private sealed class Saving : Component
    {
        /// <summary>
        /// Saves only at the end of a frame, so the value is lost unless the host still finishes a
        /// frame after the pause is told.
        /// </summary>
        protected override void OnApplicationPause(bool pauseStatus) => Run(AtEndOfFrame(pauseStatus));

        private IEnumerator<Wait> AtEndOfFrame(bool pauseStatus)
        {
            yield return Wait.EndOfFrame;
            Host.Store.Set("paused", $"{Host.Store.Get("paused", "")} {pauseStatus}");
        }
    }

    private sealed class Dropped : GameEvent;

    private sealed class Group : PointerTarget
    {
        protected override void OnRelease(PointerEvent pointer) => Host.Events.Fire(this, new Dropped());
    }

    [Fact]
    public void What_is_saved_at_the_end_of_the_frame_is_written_before_the_game_rests_or_ends()
    {
        using var folder = new TemporaryFolder();
        string file = Path.Combine(folder.Path, Host.StoreFile);
        using (var host = new HeadlessHost(new HostSetup { AssetFolder = folder.Path, DataFolder = folder.Path }))
        {
            host.Root.AddChild("saving").Add<Saving>();
            host.Step();
            host.Pause(true);
            // A second pause in a row is not told to the components, which is why the result has
            // one True before the False.
            host.Pause(true); // closed while it is minimised
            Assert.Contains(" True", File.ReadAllText(file));
            host.Pause(false);
            host.Step();
        }
        using var store = new KeyValueStore(file, Assert.Fail);
        // The last True comes from disposing of the host, which pauses it once more.
        Assert.Equal(" True False True", store.Get("paused", ""));
    }

    [Fact]
    public void What_is_dropped_in_the_moment_of_closing_counts()
    {
        using var folder = new TemporaryFolder();
        using (var host = new HeadlessHost(new HostSetup { AssetFolder = folder.Path, DataFolder = folder.Path }))
        {
            host.Root.AddChild("group").Add<Group>().Object.Size = new(100);
            host.Events.Subscribe<Dropped>((_, _) => host.Store.Set("dropped", 1));
            host.Pointers.Press(0, default);
            host.Step();
            // No step follows, so disposing has to deliver this release by itself.
            host.Pointers.Release(0, default);
        }
        using var store = new KeyValueStore(Path.Combine(folder.Path, Host.StoreFile), Assert.Fail);
        Assert.Equal(1, store.Get("dropped", 0));
    }
}
