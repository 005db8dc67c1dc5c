using Lumaret;
using Lumaret.Engine.Desktop;

string folder = Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.Create), "Lumaret");
return WindowHost.Play(LumaretGame.Setup with { StoreFile = Path.Combine(folder, "slice.json") }, LumaretGame.Start);
