namespace Lumaret.Foundation;

public static class DeviceTools
{
    /// <summary>What reports call the screen by its shape: "Phone" when it is tall, else "Pad".</summary>
    public static string GetPhoneType()
    {
        var screen = Host.Current.Screen.PixelSize;
        return screen.Y / screen.X > 1.5f ? "Phone" : "Pad";
    }
}
