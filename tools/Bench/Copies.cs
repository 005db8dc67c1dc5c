/*
 * Times how fast a template is placed and destroyed again in a headless host. Three equal rounds
 * run, but only the last is printed, so loading and warming up in the first do not count.
 */
using System.Diagnostics;
using Lumaret.Engine;
using Lumaret.Engine.Templates;

namespace Lumaret.Bench;

internal sealed class Copies : IMeasurement
{
    private const int Rounds = 3, CopiesARound = 20_000;

    public string Summary => "how many copies of a template of ten objects can be placed a second";

    public void Run(string[] args)
    {
        Words.CheckNone(args);
        using var host = new HeadlessHost(new HostSetup());
        var template = host.Assets.Get<Template>("ten_objects");
        for (int round = 1; round <= Rounds; round++)
        {
            long start = Stopwatch.GetTimestamp();
            // Each copy is destroyed before the next is placed, so the rate covers both steps.
            for (int i = 0; i < CopiesARound; i++)
                template.Place(host.Root).Destroy();
            if (round == Rounds)
                Console.WriteLine($"template copies       {CopiesARound / Stopwatch.GetElapsedTime(start).TotalSeconds:0} a second");
        }
    }
}
