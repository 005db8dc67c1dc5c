using System.Numerics;
using SkiaSharp;

namespace Lumaret.Engine.Drawing;

/// <summary>
/// A shader with settings, from a file shaders/*.sksl. The code finds the image's sprite as "uniform shader image" and
/// its size as "uniform float2 size"; both count in design units from the upper left corner, y down. What is asked for
/// by name is shared by all; an image that changes settings for itself takes a <see cref="Copy"/>.
/// </summary>
public sealed class Material
{
    private readonly SKRuntimeShaderBuilder builder; // never disposed: that would end the code, which all copies share
    private readonly Dictionary<string, Sprite> sprites = [];
    private readonly List<SKShader> parts = [];

    private Material(SKRuntimeShaderBuilder builder) => this.builder = builder;

    public void Set(string uniform, float value) => builder.Uniforms[uniform] = value;

    public void Set(string uniform, Vector2 value) => builder.Uniforms[uniform] = new SKPoint(value.X, value.Y);

    public void Set(string uniform, SKColor value) => builder.Uniforms[uniform] = (SKColorF)value;

    /// <summary>Gives the shader a second picture, stretched over the same rectangle.</summary>
    public void Set(string uniform, Sprite sprite) => sprites[uniform] = sprite;

    public Material Copy()
    {
        var copy = new Material(new SKRuntimeShaderBuilder(builder.Effect));
        foreach (var (uniform, sprite) in sprites)
            copy.Set(uniform, sprite);
        return copy;
    }

    internal static Material Read(string name, string code)
    {
        try
        {
            return new Material(SKRuntimeEffect.BuildShader(code));
        }
        catch (SKRuntimeEffectBuilderException e)
        {
            throw new InvalidDataException($"shaders/{name}.sksl: {e.Message}", e);
        }
    }

    /// <param name="shaderOf">Gives a picture as a shader over the rectangle to draw.</param>
    internal SKShader Build(Picture image, Vector2 size, Func<Picture, SKShader> shaderOf)
    {
        if (builder.Children.Contains("image"))
            Give("image", image);
        foreach (var (uniform, sprite) in sprites)
            Give(uniform, sprite);
        if (builder.Uniforms.Contains("size"))
            Set("size", size);
        var shader = builder.Build();
        parts.ForEach(static part => part.Dispose()); // as long as they live, the next letter makes the atlas copy a page
        parts.Clear();
        return shader;

        void Give(string uniform, Picture picture)
        {
            parts.Add(shaderOf(picture));
            builder.Children[uniform] = parts[^1];
        }
    }
}
