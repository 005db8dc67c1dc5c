using Lumaret.Engine.Drawing;
using Lumaret.Features;

namespace Lumaret.Journey.Presentation;

/// <summary>Gives a part of the screen the mood of its level. Its template has a look for each.</summary>
public sealed class JHardLevelMono : Component
{
    public ColouredPicture[] Pictures { get; set; } = [];

    public Label[] Titles { get; set; } = [];

    /// <summary>Warns of a level that is hard. Without it nothing does.</summary>
    public Label? Warning { get; set; }

    public void UpdateHardLevelInfo(JourneyHardLevelType level)
    {
        var look = Object.AllBelow<JHardLevelLook>().First(look => look.Level == level);
        foreach (var picture in Pictures)
            picture.Show(look.Colour);
        foreach (var title in Titles)
            title.Style = look.Title;
        if (Warning == null)
            return;
        Warning.Text = look.Warning;
        Warning.Object.Parent!.Active = look.Warning != "";
    }
}

/// <summary>How levels of one hardness look.</summary>
public sealed class JHardLevelLook : Component
{
    public JourneyHardLevelType Level { get; set; }

    /// <summary>Of the palette.</summary>
    public required string Colour { get; set; }

    public required TextStyle Title { get; set; }

    public string Warning { get; set; } = "";
}
