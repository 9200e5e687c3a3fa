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
    float edge = smoothstep(-0.075, -0.055, outside);
    float cover = smoothstep(0.0, -0.02, outside);
    result = vec4(mix(shade.rgb, vec3(1.0), 0.3 * edge), shade.a * cover * mix(0.3 + 0.2 * stripes, 3.0, edge));
}
