namespace Spirefold;

public sealed partial class QTween
{
    /// <summary>From start to end by a ratio of 0..1; plain arithmetic for everybody. Only the linear one clamps the ratio.</summary>
    public static class EaseFunctionsSet
    {
        private const float Overshoot = 1.70158f;
        private const float WideOvershoot = Overshoot * 1.525f;

        /// <summary>One for each <see cref="Ease"/>, in its order.</summary>
        internal static readonly EaseFunction[] All =
        [
            EaseLinear, EaseOutQuad, EaseInQuad, EaseInOutQuad, EaseInCubic, EaseOutCubic, EaseInOutCubic,
            EaseOutSine, EaseInSine, EaseInOutSine, EaseInBack, EaseOutBack, EaseInOutBack, EaseSingleBounce,
            EaseInExpo, EaseOutExpo, EaseInOutExpo, EaseBezierCubic, EaseInElastic, EaseOutElastic, EaseInOutElastic,
            EaseInBounce, EaseOutBounce, EaseInOutBounce, EaseInCirc, EaseOutCirc, EaseInOutCirc,
            EaseInQuart, EaseOutQuart, EaseInOutQuart, EaseOutQuint, EaseInQuint, EaseInOutQuint,
        ];

        public static float EaseLinear(float start, float end, float r) => start + ((end - start) * Math.Clamp(r, 0, 1));

        public static float EaseOutQuad(float start, float end, float r) => start - ((end - start) * r * (r - 2));

        public static float EaseInQuad(float start, float end, float r) => start + ((end - start) * r * r);

        public static float EaseInOutQuad(float start, float end, float r)
        {
            var (half, u) = ((end - start) / 2, 2 * r);
            return u < 1 ? start + (half * u * u) : start - (half * (((u - 1) * (u - 3)) - 1));
        }

        public static float EaseInCubic(float start, float end, float r) => start + ((end - start) * r * r * r);

        public static float EaseOutCubic(float start, float end, float r) => start + ((end - start) * (Cube(r - 1) + 1));

        public static float EaseInOutCubic(float start, float end, float r)
        {
            var (half, u) = ((end - start) / 2, 2 * r);
            return start + (half * (u < 1 ? Cube(u) : Cube(u - 2) + 2));
        }

        public static float EaseOutSine(float start, float end, float r) => start + ((end - start) * MathF.Sin(r * MathF.PI / 2));

        public static float EaseInSine(float start, float end, float r) => end - ((end - start) * MathF.Cos(r * MathF.PI / 2));

        public static float EaseInOutSine(float start, float end, float r) => start - ((end - start) / 2 * (MathF.Cos(MathF.PI * r) - 1));

        public static float EaseInBack(float start, float end, float r) => start + ((end - start) * BackIn(r, Overshoot));

        public static float EaseOutBack(float start, float end, float r) => start + ((end - start) * (BackOut(r - 1, Overshoot) + 1));

        public static float EaseInOutBack(float start, float end, float r)
        {
            if (r is 0 or 1)
            {
                return r == 0 ? start : end;
            }

            var (half, u) = ((end - start) / 2, 2 * r);
            return start + (half * (u < 1 ? BackIn(u, WideOvershoot) : BackOut(u - 2, WideOvershoot) + 2));
        }

        /// <summary>There at half the time, and back again.</summary>
        public static float EaseSingleBounce(float start, float end, float r) => start + (4 * (end - start) * (r - (r * r)));

        /// <summary>The exponential ones end a thousandth short of their end.</summary>
        public static float EaseInExpo(float start, float end, float r) => start + ((end - start) * float.Exp2(10 * (r - 1)));

        public static float EaseOutExpo(float start, float end, float r) => start + ((end - start) * (1 - float.Exp2(-10 * r)));

        public static float EaseInOutExpo(float start, float end, float r)
        {
            var (half, u) = ((end - start) / 2, (2 * r) - 1);
            return start + (half * (u < 0 ? float.Exp2(10 * u) : 2 - float.Exp2(-10 * u)));
        }

        /// <summary>The two inner control values do not follow the start: meant for a start of 0.</summary>
        public static float EaseBezierCubic(float start, float end, float r)
        {
            var (d, rest) = (end - start, 1 - r);
            return (Cube(rest) * start) + (3 * rest * rest * r * 0.55f * d) + (3 * rest * r * r * 0.45f * d) + (Cube(r) * end);
        }

        public static float EaseInElastic(float start, float end, float r) =>
            r <= 0 ? start : r >= 1 ? end : start + ((end - start) * ElasticIn(r));

        public static float EaseOutElastic(float start, float end, float r) =>
            r <= 0 ? start : r >= 1 ? end : start + ((end - start) * ElasticOut(r));

        public static float EaseInOutElastic(float start, float end, float r) =>
            r < 0.5f
                ? start + ((end - start) * EaseInElastic(0, 1, 2 * r) / 2)
                : start + ((end - start) * (1 + EaseOutElastic(0, 1, (2 * r) - 1)) / 2);

        public static float EaseInBounce(float start, float end, float r) => start + ((end - start) * (1 - Bounce(1 - r)));

        public static float EaseOutBounce(float start, float end, float r) =>
            r <= 0 ? start : r >= 1 ? end : start + ((end - start) * Bounce(r));

        public static float EaseInOutBounce(float start, float end, float r) =>
            r < 0.5f
                ? start + ((end - start) * (1 - Bounce(1 - (2 * r))) / 2)
                : start + ((end - start) * (1 + Bounce((2 * r) - 1)) / 2);

        public static float EaseInCirc(float start, float end, float r) => start - ((end - start) * (MathF.Sqrt(1 - (r * r)) - 1));

        public static float EaseOutCirc(float start, float end, float r) => start + ((end - start) * MathF.Sqrt(1 - ((r - 1) * (r - 1))));

        public static float EaseInOutCirc(float start, float end, float r)
        {
            var (half, u) = ((end - start) / 2, 2 * r);
            return u < 1
                ? start - (half * (MathF.Sqrt(1 - (u * u)) - 1))
                : start + (half * (MathF.Sqrt(1 - ((u - 2) * (u - 2))) + 1));
        }

        public static float EaseInQuart(float start, float end, float r) => start + ((end - start) * Cube(r) * r);

        public static float EaseOutQuart(float start, float end, float r) => start - ((end - start) * ((Cube(r - 1) * (r - 1)) - 1));

        public static float EaseInOutQuart(float start, float end, float r)
        {
            var (half, u) = ((end - start) / 2, 2 * r);
            return u < 1 ? start + (half * Cube(u) * u) : start - (half * ((Cube(u - 2) * (u - 2)) - 2));
        }

        public static float EaseOutQuint(float start, float end, float r) => start + ((end - start) * (Fifth(r - 1) + 1));

        public static float EaseInQuint(float start, float end, float r) => start + ((end - start) * Fifth(r));

        public static float EaseInOutQuint(float start, float end, float r)
        {
            var (half, u) = ((end - start) / 2, 2 * r);
            return start + (half * (u < 1 ? Fifth(u) : Fifth(u - 2) + 2));
        }

        private static float Cube(float x) => x * x * x;

        private static float Fifth(float x) => x * x * x * x * x;

        private static float BackIn(float r, float overshoot) => r * r * (((overshoot + 1) * r) - overshoot);

        private static float BackOut(float v, float overshoot) => v * v * (((overshoot + 1) * v) + overshoot);

        private static float ElasticIn(float r) => -float.Exp2(10 * (r - 1)) * MathF.Sin((r - 1.075f) * 2 * MathF.PI / 0.3f);

        private static float ElasticOut(float r) => (float.Exp2(-10 * r) * MathF.Sin((r - 0.075f) * 2 * MathF.PI / 0.3f)) + 1;

        private static float Bounce(float x) => x switch
        {
            < 1 / 2.75f => Hop(x, 0, 0),
            < 2 / 2.75f => Hop(x, 1.5f, 0.75f),
            < 2.5f / 2.75f => Hop(x, 2.25f, 0.9375f),
            _ => Hop(x, 2.625f, 0.984375f),
        };

        private static float Hop(float x, float middle, float floor) => (7.5625f * (x - (middle / 2.75f)) * (x - (middle / 2.75f))) + floor;
    }
}
