uniform sampler2D picture; // its alpha tells where edges are still rough
uniform vec4 texels; // size of a pixel of the picture, and of what it is shown on
out vec4 result;

float brightness(vec2 at) { return dot(texture(picture, at).rgb, vec3(0.3, 0.59, 0.11)); }

// Blurs along edges: across them they stay sharp, and their steps disappear.
void main()
{
    vec2 at = gl_FragCoord.xy * texels.zw;
    vec4 plain = texture(picture, at);
#ifdef PLAIN
    result = vec4(plain.rgb, 0.0);
#else
    vec2 corner = texels.xy * 0.5;
    float upLeft = brightness(at + vec2(-corner.x, corner.y)), upRight = brightness(at + corner);
    float downLeft = brightness(at - corner), downRight = brightness(at + vec2(corner.x, -corner.y));
    float middle = dot(plain.rgb, vec3(0.3, 0.59, 0.11));
    float lowest = min(middle, min(min(upLeft, upRight), min(downLeft, downRight)));
    float highest = max(middle, max(max(upLeft, upRight), max(downLeft, downRight)));

    vec2 along = vec2(downLeft + downRight - upLeft - upRight, upRight + downRight - upLeft - downLeft);
    float steep = max((upLeft + upRight + downLeft + downRight) * 0.03, 0.008);
    along = clamp(along / (min(abs(along.x), abs(along.y)) + steep), -6.0, 6.0) * texels.xy;
    vec3 inner = 0.5 * (texture(picture, at - along / 6.0).rgb + texture(picture, at + along / 6.0).rgb);
    vec3 outer = 0.5 * inner + 0.25 * (texture(picture, at - along * 0.5).rgb + texture(picture, at + along * 0.5).rgb);
    float outerBrightness = dot(outer, vec3(0.3, 0.59, 0.11));
    vec3 smoothed = outerBrightness < lowest || outerBrightness > highest ? inner : outer;
    float isEdge = step(max(0.04, highest * 0.1), highest - lowest);
    result = vec4(mix(plain.rgb, smoothed, isEdge * plain.a), 0.0);
#endif
}
