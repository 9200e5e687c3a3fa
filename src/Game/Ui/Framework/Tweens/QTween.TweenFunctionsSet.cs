using System.Numerics;
using Spirefold.Engine;

namespace Spirefold;

public sealed partial class QTween
{
    /// <summary>
    /// For each kind of tween: what it notes when it starts, and how it applies a moment. Colours and alpha start again in every frame
    /// from what the frame before left, so they close a growing part of the remaining gap.
    /// </summary>
    public static class TweenFunctionsSet
    {
        /// <summary>One pair for each <see cref="TweenType"/>, in its order.</summary>
        internal static readonly (TweenInit Init, TweenUpdate Update)[] All =
        [
            (NoneInit, NoneUpdate),
            (PositionInit, PositionUpdate),
            (LocalPositionInit, LocalPositionUpdate),
            (ScaleInit, ScaleUpdate),
            (PathInit, PathUpdate),
            (PathInit, PathLocalUpdate),
            (PathInit, PathXUpdate),
            (PathInit, PathZUpdate),
            (PositionInit, PositionXUpdate),
            (PositionInit, PositionYUpdate),
            (PositionInit, PositionZUpdate),
            (LocalPositionInit, LocalPositionXUpdate),
            (LocalPositionInit, LocalPositionYUpdate),
            (RotationInit, RotationUpdate),
            (LocalRotationInit, LocalRotationUpdate),
            (AnchoredPositionInit, AnchoredPositionUpdate),
            (AnchoredPositionInit, AnchoredPositionXUpdate),
            (AnchoredPositionInit, AnchoredPositionYUpdate),
            (ImageColorInit, ImageColorUpdate),
            (TextColorInit, TextColorUpdate),
            (AlphaInit, AlphaUpdate),
        ];

        public static TweenValue NoneInit(SceneObject target, TweenValue to) => 0;

        public static void NoneUpdate(SceneObject target, TweenValue from, TweenValue to, EaseFunction ease, float ratio)
        {
        }

        public static TweenValue PositionInit(SceneObject target, TweenValue to) => target.Transform.Position;

        public static void PositionUpdate(SceneObject target, TweenValue from, TweenValue to, EaseFunction ease, float ratio) =>
            target.Transform.Position = Between(from.Vector3, to.Vector3, ease, ratio);

        public static void PositionXUpdate(SceneObject target, TweenValue from, TweenValue to, EaseFunction ease, float ratio) =>
            target.Transform.Position = target.Transform.Position with { X = ease(from.Vector3.X, to.Vector3.X, ratio) };

        public static void PositionYUpdate(SceneObject target, TweenValue from, TweenValue to, EaseFunction ease, float ratio) =>
            target.Transform.Position = target.Transform.Position with { Y = ease(from.Vector3.Y, to.Vector3.Y, ratio) };

        public static void PositionZUpdate(SceneObject target, TweenValue from, TweenValue to, EaseFunction ease, float ratio) =>
            target.Transform.Position = target.Transform.Position with { Z = ease(from.Vector3.Z, to.Vector3.Z, ratio) };

        public static TweenValue LocalPositionInit(SceneObject target, TweenValue to) => target.Transform.LocalPosition;

        public static void LocalPositionUpdate(SceneObject target, TweenValue from, TweenValue to, EaseFunction ease, float ratio) =>
            target.Transform.LocalPosition = Between(from.Vector3, to.Vector3, ease, ratio);

        public static void LocalPositionXUpdate(SceneObject target, TweenValue from, TweenValue to, EaseFunction ease, float ratio) =>
            target.Transform.LocalPosition = target.Transform.LocalPosition with { X = ease(from.Vector3.X, to.Vector3.X, ratio) };

        public static void LocalPositionYUpdate(SceneObject target, TweenValue from, TweenValue to, EaseFunction ease, float ratio) =>
            target.Transform.LocalPosition = target.Transform.LocalPosition with { Y = ease(from.Vector3.Y, to.Vector3.Y, ratio) };

        public static TweenValue ScaleInit(SceneObject target, TweenValue to) => target.Transform.LocalScale;

        public static void ScaleUpdate(SceneObject target, TweenValue from, TweenValue to, EaseFunction ease, float ratio) =>
            target.Transform.LocalScale = Between(from.Vector3, to.Vector3, ease, ratio);

        /// <summary>A curve through every point of the path. Its ends go on in the direction of the first and last leg.</summary>
        public static TweenValue PathInit(SceneObject target, TweenValue to)
        {
            if (to.As<Vector3[]>() is not { } path)
            {
                Error("Path tween needs an array of Vector3 as parameter");
                return default;
            }

            return TweenValue.Of(new CRSpline([(2 * path[0]) - path[1], .. path, (2 * path[^1]) - path[^2]]));
        }

        public static void PathUpdate(SceneObject target, TweenValue from, TweenValue to, EaseFunction ease, float ratio) =>
            target.Transform.Position = PathPoint(from, ease, ratio);

        public static void PathLocalUpdate(SceneObject target, TweenValue from, TweenValue to, EaseFunction ease, float ratio) =>
            target.Transform.LocalPosition = PathPoint(from, ease, ratio);

        public static void PathXUpdate(SceneObject target, TweenValue from, TweenValue to, EaseFunction ease, float ratio) =>
            target.Transform.Position = target.Transform.Position with { X = PathPoint(from, ease, ratio).X };

        public static void PathZUpdate(SceneObject target, TweenValue from, TweenValue to, EaseFunction ease, float ratio) =>
            target.Transform.Position = target.Transform.Position with { Z = PathPoint(from, ease, ratio).Z };

        public static TweenValue RotationInit(SceneObject target, TweenValue to) => target.Transform.EulerAngles;

        public static void RotationUpdate(SceneObject target, TweenValue from, TweenValue to, EaseFunction ease, float ratio) =>
            target.Transform.EulerAngles = Turn(from.Vector3, to.Vector3, ease, ratio);

        public static TweenValue LocalRotationInit(SceneObject target, TweenValue to) => target.Transform.LocalEulerAngles;

        public static void LocalRotationUpdate(SceneObject target, TweenValue from, TweenValue to, EaseFunction ease, float ratio) =>
            target.Transform.LocalEulerAngles = Turn(from.Vector3, to.Vector3, ease, ratio);

        public static TweenValue AnchoredPositionInit(SceneObject target, TweenValue to) =>
            target.Transform is CanvasRect rect ? rect.AnchoredPosition : default(TweenValue);

        public static void AnchoredPositionUpdate(SceneObject target, TweenValue from, TweenValue to, EaseFunction ease, float ratio)
        {
            if (target.Transform is CanvasRect rect)
            {
                var (start, end) = (from.Vector2, to.Vector2);
                rect.AnchoredPosition = new Vector2(ease(start.X, end.X, ratio), ease(start.Y, end.Y, ratio));
            }
        }

        public static void AnchoredPositionXUpdate(SceneObject target, TweenValue from, TweenValue to, EaseFunction ease, float ratio)
        {
            if (target.Transform is CanvasRect rect)
            {
                rect.AnchoredPosition = rect.AnchoredPosition with { X = ease(from.Vector2.X, to.Vector2.X, ratio) };
            }
        }

        public static void AnchoredPositionYUpdate(SceneObject target, TweenValue from, TweenValue to, EaseFunction ease, float ratio)
        {
            if (target.Transform is CanvasRect rect)
            {
                rect.AnchoredPosition = rect.AnchoredPosition with { Y = ease(from.Vector2.Y, to.Vector2.Y, ratio) };
            }
        }

        public static TweenValue ImageColorInit(SceneObject target, TweenValue to) => TweenValue.Of(target.Get<Image>());

        public static void ImageColorUpdate(SceneObject target, TweenValue from, TweenValue to, EaseFunction ease, float ratio) =>
            Tint(from.As<Image>()!, to.Color, ease, ratio);

        public static TweenValue TextColorInit(SceneObject target, TweenValue to) => TweenValue.Of(target.Get<Label>());

        public static void TextColorUpdate(SceneObject target, TweenValue from, TweenValue to, EaseFunction ease, float ratio) =>
            Tint(from.As<Label>()!, to.Color, ease, ratio);

        public static TweenValue AlphaInit(SceneObject target, TweenValue to) => TweenValue.Of(target.Get<CanvasGroup>());

        public static void AlphaUpdate(SceneObject target, TweenValue from, TweenValue to, EaseFunction ease, float ratio)
        {
            var group = from.As<CanvasGroup>()!;
            group.Alpha = ease(group.Alpha, to.Number, ratio);
        }

        private static Vector3 Between(Vector3 from, Vector3 to, EaseFunction ease, float ratio) =>
            new(ease(from.X, to.X, ratio), ease(from.Y, to.Y, ratio), ease(from.Z, to.Z, ratio));

        private static Vector3 Turn(Vector3 from, Vector3 to, EaseFunction ease, float ratio) =>
            Between(from, new Vector3(ClosestRot(from.X, to.X), ClosestRot(from.Y, to.Y), ClosestRot(from.Z, to.Z)), ease, ratio);

        private static Vector3 PathPoint(TweenValue from, EaseFunction ease, float ratio) =>
            from.As<CRSpline>()!.Interp(Math.Clamp(ease(0, 1, ratio), 0, 1));

        private static void Tint(Graphic graphic, Color to, EaseFunction ease, float ratio)
        {
            var from = graphic.Color;
            graphic.Color = new Color(ease(from.R, to.R, ratio), ease(from.G, to.G, ratio), ease(from.B, to.B, ratio), ease(from.A, to.A, ratio));
        }
    }
}
