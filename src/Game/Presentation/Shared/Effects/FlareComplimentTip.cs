using Lumaret.Engine.Drawing;
using Lumaret.Engine.Motion;

namespace Lumaret.Presentation.Shared;

/// <summary>A word of praise in the colour of the group that has cleared the lines. The more lines, the more it makes of itself.</summary>
public sealed class FlareComplimentTip : AutoInstanceEffectBase
{
    private const float Seconds = 1;

    /// <summary>How much wider than its letters the word becomes for a moment, with its outline. It stays on the screen.</summary>
    private const float MostScale = 1.4f;

    // By colour. What is not dealt looks like the last.
    private static readonly string[] Styles = ["praise_blue", "praise_purple", "praise_red", "praise_yellow", "praise_green", "praise_orange", "praise_cyan"];

    public required Animator Animator { get; set; }

    public required Label Word { get; set; }

    /// <summary>Burst from behind the word.</summary>
    public required Particles Sparks { get; set; }

    /// <summary>For the highest praise only.</summary>
    public required Particles Party { get; set; }

    public override void ShowEffect(EffectDataBase? data)
    {
        if (data is not ComplimentEffectData praise)
        {
            Logging.LogError($"A compliment cannot be shown with {data}");
            return;
        }
        Object.Active = false;
        Host.Tweens.Sequence(this)
            .Wait(praise.Delay)
            .Call(() => Praise(praise))
            .Wait(Seconds)
            .Call(() => Object.Active = false);
    }

    private void Praise(ComplimentEffectData praise)
    {
        var audio = AudioManager.Instance;
        (string state, string word, Action sound) = praise.ClearLineCount switch
        {
            2 => ("good", "Good!", (Action)audio.PlayGoodAudio),
            3 => ("greated", "Great!", audio.PlayGreatAudio),
            4 => ("excellent", "Excellent!", audio.PlayExcellentAudio),
            _ => ("amazing", "Amazing!", audio.PlayAmazingAudio),
        };
        Word.Text = word;
        Word.Style = Host.Assets.Get<TextStyle>(Styles[Math.Clamp(praise.CurClearColorId, 0, Styles.Length - 1)]);
        Sparks.Colour = BlockManager.ColourOf(praise.CurClearColorId);
        float room = Math.Max((Screen.Design.X - Word.TextWidth * MostScale) / 2, 0);
        Object.Position = praise.LocalPosition with { X = Math.Clamp(praise.LocalPosition.X, -room, room) };
        Object.Active = true;
        Animator.Play(state);
        if (state == "amazing")
            Party.Play();
        if (praise.IsPlaySound)
            sound();
    }
}
