using Lumaret.Engine.Drawing;
using Lumaret.Engine.Motion;
using Lumaret.Presentation.Shared;

namespace Lumaret.Journey.Presentation;

/// <summary>A block of a level that is more than a colour. What lies on it, and how that moves, is up to its template.</summary>
public sealed class JItemBlockMono : ColorBlockMono
{
    /// <summary>Has a clip for each moment named below. One that is missing shows nothing.</summary>
    public required ClipPlayer Animator { get; set; }

    /// <summary>It is there.</summary>
    public string AppearClip { get; set; } = "";

    /// <summary>The held group would clear a line through it.</summary>
    public string LightClip { get; set; } = "";

    /// <summary>Follows that.</summary>
    public string LightIdleClip { get; set; } = "";

    /// <summary>It would no longer.</summary>
    public string CloseClip { get; set; } = "";

    /// <summary>A line through it has been cleared, and it is still there.</summary>
    public string HitClip { get; set; } = "";

    /// <summary>It leaves the board.</summary>
    public string GoneClip { get; set; } = "";

    /// <summary>Nothing else happens.</summary>
    public string IdleClip { get; set; } = "";

    /// <summary>Take the colour of the block's kind.</summary>
    public ColouredPicture[] Pictures { get; set; } = [];

    /// <summary>Flies off when it is hit, in the colour of its kind.</summary>
    public Particles? Scraps { get; set; }

    /// <summary>As many are shown as the block has hit points, and one less when a line would take it.</summary>
    public SceneObject[] Contents { get; set; } = [];

    /// <summary>Whether it may move a little just now.</summary>
    public bool CanMove => IdleClip != "" && !BlockLight.Object.Active && !GreyBlock.Object.Active;

    private int HitPoints => BlockEntityData is { } data ? JBlockHelper.Instance.GetBlockSettingData(data.BlockId).HP : 0;

    public override void EOnShow(BlockEntityData blockData)
    {
        base.EOnShow(blockData);
        Animator.Play(AppearClip);
    }

    public override void OnHit()
    {
        Animator.Play(HitClip);
        Scraps?.Play();
    }

    public override void Clear(Action done) => Animator.Play(GoneClip, onComplete: done);

    /// <summary>Moves a little.</summary>
    public void Idle() => Animator.Play(IdleClip);

    protected override void OnLight()
    {
        if (!BlockLight.Object.Active)
            Animator.Play(LightClip, onComplete: () => Animator.Play(LightIdleClip));
        base.OnLight();
        ShowContents(HitPoints - 1);
    }

    protected override void OnNormal()
    {
        if (BlockLight.Object.Active)
            Animator.Play(CloseClip);
        base.OnNormal();
    }

    protected override void SetSprite(int textureId)
    {
        string colour = JBlockHelper.Instance.GetBlockSettingData(textureId + 1).Colour;
        foreach (var picture in Pictures)
            picture.Show(colour);
        if (Scraps != null && colour != "")
            Scraps.Colour = colour;
        ShowContents(HitPoints);
    }

    private void ShowContents(int count)
    {
        for (int i = 0; i < Contents.Length; i++)
            Contents[i].Active = i < count;
    }
}

/// <summary>An image that comes in the colours of the palette.</summary>
public sealed class ColouredPicture : Component
{
    public required Image Image { get; set; }

    /// <summary>The sprite's name with a * in the place of the colour.</summary>
    public required string Drawing { get; set; }

    public void Show(string colour) => Image.Sprite = Host.Assets.Get<Sprite>(Drawing.Replace("*", colour));
}
