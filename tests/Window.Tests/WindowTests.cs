namespace Lumaret.Window.Tests;

/// <summary>Plays the real game in a real window with a real mouse.</summary>
public class WindowTests
{
    [Fact]
    public async Task The_first_group_of_the_tutorial_can_be_dropped_with_the_mouse()
    {
        using var folder = new TemporaryFolder();
        using var desktop = new Desktop(720, 1080);
        using var game = new RunningGame(desktop, folder.Path);
        await game.IsShown();
        await game.Rest(2);

        var before = desktop.Picture();
        await game.Drag(new(0, -598), new(61, -350));
        var pixel = game.ToScreen(new(-427, 35)); // a block of the line that it completes
        await game.Until(() => desktop.Picture().Difference(before, (int)pixel.X, (int)pixel.Y, size: 40) > 0.5);
        Assert.Equal((0, ""), await game.Close());
    }

    [Fact]
    public async Task The_window_stands_in_the_middle_and_comes_back_to_where_it_was()
    {
        using var folder = new TemporaryFolder();
        using var desktop = new Desktop(1600, 1000);
        using (var game = new RunningGame(desktop, folder.Path))
        {
            await game.IsShown();
            Assert.Equal((new(547, 50), new(506, 900)), game.Place);
            game.Find("windowsize --sync 1200 700 windowmove --sync 60 40");
            await game.Rest(1);
            Assert.Equal((0, ""), await game.Close());
        }
        using (var game = new RunningGame(desktop, folder.Path))
        {
            await game.IsShown();
            Assert.Equal((new(60, 40), new(1200, 700)), game.Place);

            using var second = new RunningGame(desktop, folder.Path);
            await game.Until(() =>
            {
                desktop.Mouse("mousemove 800 367 click 1"); // the button below the reason why it does not start
                return !second.IsRunning;
            });
            Assert.Equal(1, (await second.Ended()).Code);
            Assert.True(game.IsRunning);
        }
    }

    [Fact]
    public async Task Without_a_display_it_says_so()
    {
        using var folder = new TemporaryFolder();
        using var game = new RunningGame(null, folder.Path);
        var (code, complaints) = await game.Ended();
        Assert.Equal(1, code);
        Assert.StartsWith("Lumaret needs a display", complaints);
        Assert.Single(complaints.Trim().Split('\n'));
    }
}
