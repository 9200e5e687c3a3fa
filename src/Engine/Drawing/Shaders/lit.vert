uniform sampler2D values; // one row of 32 for each renderer or material, laid out in InstanceValues.cs
uniform vec4 shadowArea; // centre and 1 / side of the shadow map, on the ground
uniform vec2 sunSlope; // how far a shadow moves for each unit of height

// Colours as displayed, in the sun and in its shadow. Faces are flat, so that working out the light at their corners is enough.
out vec3 sunny;
out vec3 shady;
out vec3 onShadowMap; // place on the map, height
flat out vec2 shadowSlope; // change of the surface's height over the map
#ifdef _VARIANT_FADE
flat out float opacity;
#endif
#ifdef _VARIANT_UI
out vec2 onCanvas;
#endif
#if defined(_MainTex) || defined(BALLOON)
out vec2 onPicture;
#endif
#if defined(GROUND) || defined(BALLOON) || defined(_MainTex)
flat out int valueRow;
#endif

vec4 value(int index)
{
    int row = int(extra.x);
    return texelFetch(values, ivec2((row & 3) * 32 + index, row >> 2), 0);
}

vec3 paint()
{
    int slot = int(traits.x * 255.0 + 0.5);
    // One look at the values for all three ways.
    vec4 own = value(slot > 16 ? 1 : 15 + slot);
    return slot == 0 ? color.rgb : slot <= 16 ? own.rgb * color.rgb : mix(color.rgb, own.rgb, own.a);
}

// Leans towards the building that is being dragged, the top most.
vec3 bend(vec3 world)
{
    vec4 lean = value(2);
    vec2 towards = _BendParams.xy - lean.xy;
    float rise = clamp(world.y / max(lean.z, 0.5), 0.0, 1.5);
    float amount = rise * rise * lean.w;
    return world + vec3(towards.x, 0.0, towards.y) / max(length(towards), 0.001) * amount * 0.35 - vec3(0.0, amount * 0.08, 0.0);
}

#ifdef GROUND
float hash(ivec2 at)
{
    uint mixed = uint(at.x * 374761393 + at.y * 668265263);
    mixed = (mixed ^ (mixed >> 13)) * 1274126177u;
    return float((mixed ^ (mixed >> 16)) & 0xFFFFFFu) / 16777215.0;
}

float hills(vec2 at)
{
    vec2 cell = floor(at);
    vec2 part = at - cell;
    part = part * part * (3.0 - 2.0 * part);
    ivec2 corner = ivec2(cell);
    return mix(mix(hash(corner), hash(corner + ivec2(1, 0)), part.x), mix(hash(corner + ivec2(0, 1)), hash(corner + ivec2(1, 1)), part.x), part.y) * 2.0 - 1.0;
}

float rise(vec2 at) { return hills(at) * 0.7 + hills(at * 2.1 + vec2(5.2, 1.7)) * 0.3; }

// Open land in several greens: hollows are cool, hilltops dry, and the light falls on both as if the land rose and fell.
// What has facets gives each a shade of its own; a corner says how far it is to the middle.
vec3 meadow(vec2 at, vec2 toMiddle)
{
    float facet = toMiddle == vec2(0.0) ? 0.5 : hash(ivec2(floor((at + toMiddle) * 6.0 + 0.5)));
    at = at / 3.0 + vec2(34.6, 15.8);
    float height = rise(at);
    float slope = height - rise(at + vec2(0.23, 0.07));
    vec3 tone = height < 0.0 ? mix(vec3(1.0), vec3(0.70, 0.82, 0.92), -height * 2.0) : mix(vec3(1.0), vec3(1.17, 1.05, 1.0), height * 1.8);
    return tone * (0.98 + slope * 0.22 + facet * 0.04);
}
#endif

void main()
{
    vec3 world, facing;
    place(world, facing);
#ifdef _VARIANT_BEND
    world = bend(world);
#endif
    gl_Position = toClip * vec4(world, 1.0);
#if defined(SPOTLIGHT) && defined(_VARIANT_MERGE_SELECTED)
    // Nothing hides a person in the light, who alone has a round one: he takes the nearest tenth of all depth.
    if (_SpotSides.x == 0.0)
        gl_Position.z = gl_Position.z * 0.1 - gl_Position.w * 0.9;
#endif

    vec3 painted = paint();
#ifdef GHOST
    // Mostly one colour: roofs and windows can still be told apart, and the roads stand out.
    painted = mix(value(1).rgb * (0.72 + 0.42 * dot(painted, vec3(0.3, 0.55, 0.15))), painted, 0.38);
#endif
#ifdef GROUND
    if (traits.x > 0.5)
        painted *= meadow(world.xz, uv);
#endif
    vec3 albedo = toLight(painted) * (0.85 + 0.3 * extra.w);
    float open = traits.y;
    float shine = traits.w * 255.0;
    float glow = shine < 128.0 ? shine / 127.0 : 0.0;
    float gloss = shine < 128.0 ? 0.0 : (256.0 - shine) / 128.0;

    vec3 towardsSun = _LightDir.xyz;
    vec3 towardsEye = normalize(eye - world);
#ifdef _VARIANT_UI
    // Inside the interface the light comes over the viewer's shoulder, wherever the sun stands.
    towardsSun = normalize(vec3(-0.45, 0.7, -0.55));
    towardsEye = vec3(0.0, 0.0, -1.0);
#endif
    vec3 sky = toLight(_AmbientColor.rgb) * _Exposure.x;
    // Walls get light back from what stands around, undersides from the ground.
    vec3 around = sky * vec3(1.4, 1.14, 0.92);
    vec3 ground = sky * vec3(1.0, 0.8, 0.56);
    float slope = 1.0 - max(dot(facing, towardsEye), 0.0);
    float rim = slope * slope * slope;

    vec3 sunlight = albedo * _LightColor.rgb * _Exposure.y * max(dot(facing, towardsSun), 0.0) * (0.7 + 0.3 * open);
    vec3 skylight = albedo * mix(around, facing.y < 0.0 ? ground : sky, abs(facing.y)) * (0.35 + 0.65 * open);
    skylight += toLight(_RimColor.rgb) * rim * max(facing.y + 0.25, 0.0) * open;

    vec3 mirrored = reflect(-towardsEye, facing);
    skylight = mix(skylight, mix(ground, sky * 1.6, smoothstep(-0.1, 0.7, mirrored.y)), gloss * (0.25 + 0.5 * rim));
    // The 32nd power: where the sun is mirrored.
    float glint = max(dot(mirrored, towardsSun), 0.0);
    glint *= glint;
    glint *= glint;
    glint *= glint;
    glint *= glint;
    glint *= glint;
    sunlight += _LightColor.rgb * _Exposure.z * gloss * glint;
    skylight += albedo * glow * 1.3;

#if defined(_VARIANT_MERGE_TARGET) || defined(_VARIANT_BEND) || defined(_VARIANT_MERGE_SELECTED) || defined(_GROUND_SPOT)
    float beat = 0.5 - 0.5 * cos(time * 6.2832 * _MergePulseParams.z);
    vec3 pulse = toLight(_MergePulseColor.rgb) * mix(_MergePulseParams.x, _MergePulseParams.y, beat);
#endif
#ifdef _VARIANT_BRIGHT
    skylight += albedo * 0.4 + 0.05;
#endif
#ifdef _VARIANT_TINTED
    sunlight *= toLight(_TintColor.rgb);
    skylight *= toLight(_TintColor.rgb);
#endif
#ifdef _VARIANT_SHEEN
    float band = abs(fract((world.x + world.z) * 0.2 + world.y * 0.35 - time * 0.45) - 0.5);
    skylight += vec3(1.0, 0.93, 0.75) * pow(max(1.0 - band * 5.0, 0.0), 2.0) * 0.7;
#endif
#if defined(_VARIANT_MERGE_TARGET) || defined(_VARIANT_BEND)
    skylight += pulse * (0.4 + 0.6 * rim);
#endif
#ifdef _VARIANT_MERGE_SELECTED
    skylight += albedo * 0.14 + pulse * rim;
#endif
#ifdef _GROUND_SPOT
    skylight += albedo * 0.4 + pulse * 0.3;
#endif
#if !defined(_VARIANT_UI) && !defined(_VARIANT_MERGE_TARGET) && !defined(_VARIANT_BEND) && !defined(_VARIANT_MERGE_SELECTED) && !defined(_VARIANT_BRIGHT) && !defined(_GROUND_SPOT)
    sunlight *= _MergeFade.x;
    skylight *= _MergeFade.x;
#endif

#if defined(_GLOBAL_DISTANCE_CUE) && !defined(_VARIANT_UI)
    float cue = clamp((distance(world.xz, _WorldCameraFocus.xz) - _DistanceCueParams.x) * _DistanceCueParams.z, 0.0, 1.0);
    vec3 cueLight = toLight(_DistanceCueColor.rgb);
    float veil = cue * _DistanceCueColor.a * _DistanceCueBlend.x;
    vec3 kept = mix(vec3(1.0), cueLight, cue * _DistanceCueBlend.y) * (1.0 - veil);
    sunlight *= kept;
    skylight = skylight * kept + cueLight * (veil + cue * _DistanceCueBlend.z);
#endif

    float flash = clamp(tint.w, 0.0, 1.0);
    sunlight *= 1.0 - flash;
    skylight = mix(skylight, toLight(tint.rgb), flash);

    sunny = toDisplay((skylight + sunlight) * _Exposure.w);
    shady = toDisplay((skylight + sunlight * toLight(_ShadowColor.rgb)) * _Exposure.w);

#ifdef _VARIANT_FADE
    opacity = 1.0 - clamp(extra.z, 0.0, 1.0);
#endif
#ifdef _VARIANT_UI
    onCanvas = world.xy;
#endif

    vec2 onGround = world.xz - sunSlope * world.y;
    onShadowMap = vec3((onGround - shadowArea.xy) * shadowArea.z + 0.5, world.y + SHADOW_FLOOR);
#ifdef _VARIANT_BEND
    // It has left the shadows that it stood in, its own among them.
    onShadowMap.z += 2.0;
#endif
    float slant = max(dot(facing, vec3(sunSlope.x, 1.0, sunSlope.y)), 0.15);
    shadowSlope = -facing.xz / (slant * shadowArea.z);

#if defined(_MainTex) || defined(BALLOON)
    onPicture = uv;
#endif
#if defined(GROUND) || defined(BALLOON) || defined(_MainTex)
    valueRow = int(extra.x);
#endif
}
