uniform sampler2D shadowMap; // for each line towards the sun the greatest height that blocks it
uniform vec2 shadowTexels; // along a side, and 1 over that
uniform sampler2D values;
uniform sampler2D picture;
uniform float pictureSlices;

in vec3 sunlight;
in vec3 skylight;
in vec4 spot;
in vec3 onShadowMap;
in vec2 shadowSlope;
flat in vec4 odds;
#ifdef _MainTex
in vec2 onPicture;
#endif
#ifdef GROUND
flat in int valueRow;
#endif
out vec4 result;

vec4 blockers(vec2 corner)
{
#ifdef GL_ARB_texture_gather
    return textureGather(shadowMap, corner * shadowTexels.y).wzxy;
#else
    ivec2 at = ivec2(corner) - 1;
    return vec4(
        texelFetch(shadowMap, at, 0).r, texelFetch(shadowMap, at + ivec2(1, 0), 0).r,
        texelFetch(shadowMap, at + ivec2(0, 1), 0).r, texelFetch(shadowMap, at + ivec2(1, 1), 0).r);
#endif
}

// 1 in the sun, 0 in shadow. Blends the four texels around, each compared with the height that this surface has there.
float sunReaches()
{
    vec2 at = onShadowMap.xy * shadowTexels.x - 0.5;
    vec2 corner = floor(at);
    vec2 part = at - corner;
    vec2 slope = shadowSlope * shadowTexels.y;
    float first = onShadowMap.z - dot(slope, part);
    vec4 heights = vec4(first, first + slope.x, first + slope.y, first + slope.x + slope.y);
    vec4 blocked = clamp((blockers(corner + 1.0) - heights) * 12.0 - 0.35, 0.0, 1.0);
    vec2 rows = mix(blocked.xz, blocked.yw, part.x);
    return 1.0 - mix(rows.x, rows.y, part.y);
}

#ifdef GROUND
vec4 value(int index) { return texelFetch(values, ivec2((valueRow & 3) * 32 + index, valueRow >> 2), 0); }

// Lines between the tiles, and the dashed border of a land parcel.
vec3 marks(vec3 light)
{
    vec2 inTile = fract(spot.xz);
    vec2 toEdge = min(inTile, 1.0 - inTile);
    float grid = 1.0 - smoothstep(0.015, 0.035, min(toEdge.x, toEdge.y));
    light = mix(light, vec3(1.0), grid * 0.4 * odds.y);
#ifdef _VARIANT_SUBDIVISION_BORDER
    // The mask's first row lies at the tile's far side, its first column at the right.
    vec4 row = value(8 + int(clamp((1.0 - inTile.y) * 4.0, 0.0, 3.0)));
    float side = row[int(clamp((1.0 - inTile.x) * 4.0, 0.0, 3.0))];
    float dash = step(0.35, fract((spot.x + spot.z) * 2.0 + time * 0.25));
    float line = smoothstep(0.16, 0.12, min(toEdge.x, toEdge.y)) * side;
    light = mix(light, vec3(1.0), line * (0.25 + 0.6 * dash));
#endif
    return light;
}
#endif

void main()
{
#ifdef _VARIANT_UI
    if (_ClipStorage.z > _ClipStorage.x && (any(lessThan(spot.xy, _ClipStorage.xy)) || any(greaterThan(spot.xy, _ClipStorage.zw))))
        discard;
    vec3 light = skylight + sunlight;
#else
    vec3 light = skylight + sunlight * mix(toLight(_ShadowColor.rgb), vec3(1.0), sunReaches());
#endif

    if (odds.z > 0.0 && fract(sin(dot(floor(spot.xyz * 24.0), vec3(12.99, 78.23, 37.72))) * 43758.5) < odds.z)
        discard;

#ifdef _MainTex
    float slice = mod(floor(odds.w + 0.5), pictureSlices);
    vec4 shown = texture(picture, vec2(onPicture.x, (onPicture.y + pictureSlices - 1.0 - slice) / pictureSlices));
    light = mix(light, light * toLight(shown.rgb), shown.a);
#endif
#ifdef GROUND
    light = marks(light);
#endif
#ifndef _VARIANT_UI
    if (_SpotLight.w > 0.0)
        light *= mix(1.0, 0.3 + 0.7 * smoothstep(_SpotLight.z + 0.4, _SpotLight.z - 0.2, distance(spot.xz, _SpotLight.xy)), _SpotLight.w);
#endif
    result = vec4(toDisplay(light * _Exposure.w), spot.w);
}
