/*
 * Clears the lines it is given and lays a stripe over each. Init loads the template and puts one
 * stripe in store; ShowEffect takes stripes from there or makes more, and each returns through
 * Recycle when it has ended.
 */
using Lumaret.Engine.Templates;
using Lumaret.Platform;
using Lumaret.Presentation.Shared;

namespace Lumaret.Presentation.Classic;

/// <summary>Plays a stripe over each cleared line. A stripe that has ended is used again.</summary>
public sealed class Color2ClearLineEffectMono : ClearLineEffectController
{
    private readonly Stack<Color2ClearLineEffect> spare = [];
    private Template? stripe;

    public override void Init()
    {
        // Color2ResourceManager must have read its table before this.
        string path = Color2ResourceManager.Instance.NewClearLineEffectInfos.AssetsPath;
        if (string.IsNullOrWhiteSpace(path))
        {
            Logging.LogError("The stripe over a cleared line has no template.");
            return;
        }
        stripe = GameEntry.Resource.Get<Template>(AssetUtility.GetAbsolutePathPrefabAsset(path));
        Recycle(MakeStripe(stripe)); // the first clear shall not wait for it
    }

    public override void ShowEffect(IReadOnlyList<int> lines, int textureId, GameUILevel level, Func<int, int, bool> destroyChessBlock)
    {
        foreach (int line in lines)
        {
            // The blocks go before the template is checked, so lines are cleared even where no
            // stripe can be shown.
            bool[] bursts = DestroyLine(line, destroyChessBlock);
            if (stripe == null)
                continue;
            // A stripe in use is not in the store, so lines cleared together get one each.
            var effect = spare.TryPop(out var free) ? free : MakeStripe(stripe);
            effect.Object.Active = true;
            effect.Object.Position = GetChessLinePos(line);
            effect.Show(line, textureId, bursts, () => Recycle(effect));
        }
    }

    private Color2ClearLineEffect MakeStripe(Template template) => template.Place(Object).Get<Color2ClearLineEffect>();

    private void Recycle(Color2ClearLineEffect effect)
    {
        // Switched off before it is stored; ShowEffect switches it on again.
        effect.Object.Active = false;
        spare.Push(effect);
    }
}
