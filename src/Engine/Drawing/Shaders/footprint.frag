in vec3 inWorld;
flat in vec4 area;
flat in vec4 shade;
out vec4 result;

// A rounded plate with a firm edge and stripes that drift across it.
void main()
{
    vec2 fromCentre = abs(inWorld.xz - area.xy);
    vec2 corner = max(fromCentre - area.zw * 0.5 + 0.16, 0.0);
    float outside = length(corner) - 0.16;
    float stripes = smoothstep(0.3, 0.7, abs(fract((inWorld.x + inWorld.z) * 1.5 - time * 0.2) - 0.5) * 2.0);
    float edge = smoothstep(-0.1, -0.07, outside);
    float cover = smoothstep(0.0, -0.02, outside);
    result = vec4(shade.rgb, shade.a * cover * mix(0.55 + 0.25 * stripes, 1.6, edge));
}
