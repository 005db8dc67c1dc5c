using Lumaret.Presentation.Shared;

namespace Lumaret.Presentation.Classic;

/// <summary>The block of the live style.</summary>
public sealed class Color2BlockMono : ColorBlockMono;
