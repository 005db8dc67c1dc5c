using Lumaret.Engine.Desktop;
using Lumaret.Slice;

using var host = new WindowHost(new HostSetup
{
    Components = [typeof(Program).Assembly],
    StoreFile = Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData), "Lumaret", "slice.json"),
});
host.Procedures.Start<HomeProcedure>(new HomeProcedure(), new RoundProcedure());
host.Audio.Play("meadow", volume: 0.5f, repeats: true);
host.Run();
