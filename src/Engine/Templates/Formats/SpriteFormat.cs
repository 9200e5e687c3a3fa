using System.Numerics;

namespace Spirefold.Engine;

internal sealed class SpriteFormat : AssetFormat<Sprite>
{
    public override void Write(AssetWriter writer, Sprite sprite)
    {
        writer.Write(sprite.Texture);
        writer.Write(sprite.Rect);
        writer.Write(sprite.Pivot);
        writer.Write(sprite.Border);
        writer.Write(sprite.PixelsPerUnit);
    }

    public override Sprite Read(AssetReader reader) => new(reader.Read<Texture>(), reader.Read<Rect>(), reader.Read<Vector2>())
    {
        Border = reader.Read<Vector4>(),
        PixelsPerUnit = reader.Read<float>(),
    };
}
