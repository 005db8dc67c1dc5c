/*
 * Writes one damaged file into a temporary folder and checks that AssetTrial, once it has drawn
 * and played, tells of exactly one fault that begins with the path of that file. The local
 * function Faults builds a new host over the folder for each run.
 */
namespace Lumaret.Engine.Tests;

public class AssetTrialTests
{
    [Theory]
    [InlineData("templates/box.xml", "<Object><Image sprite='is/missing' /></Object>")]
    [InlineData("config/rules.json", "{ half a fi")]
    [InlineData("sounds/sounds.json", """{ "instruments": {}, "sounds": { "tone": { "parts": [{ "instrument": "pipe", "notes": "A5" }] } } }""")]
    [InlineData("art/box.svg", "<html>Log in</html>")]
    [InlineData("art/box.svg", """<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 21000 29700"></svg>""")] // a page in hundredths of a millimetre: 3 GB on a large display
    [InlineData("effects/sparks.json", "[]")]
    public void A_file_that_cannot_be_read_is_found(string file, string text)
    {
        using var folder = new TemporaryFolder();
        folder.Write("sounds/sounds.json", """{ "instruments": {}, "sounds": {} }""");
        // Nothing may be found before the damage, so the single fault afterwards can only come
        // from the file written next.
        Assert.Empty(Faults());
        folder.Write(file, text);
        Assert.StartsWith(file, Assert.Single(Faults()));

        IReadOnlyList<string> Faults()
        {
            using var host = TestHost.Create(folder.Path);
            var trial = new AssetTrial(host);
            trial.Draw();
            trial.Play();
            return trial.Faults;
        }
    }
}
