uniform sampler2D shadowMap; // for each line towards the sun the greatest height that blocks it
uniform vec2 shadowTexels; // along a side, and 1 over that
uniform sampler2D values;
uniform sampler2D picture;
uniform float pictureSlices;

uniform vec4 shadowArea;
uniform vec2 sunSlope;

in vec3 sunny;
in vec3 shady;
in vec3 onShadowMap;
flat in vec2 shadowSlope;
#ifdef _VARIANT_FADE
flat in float opacity;
#endif
#ifdef _VARIANT_UI
in vec2 onCanvas;
#endif
#if defined(_MainTex) || defined(BALLOON)
in vec2 onPicture;
#endif
#if defined(GROUND) || defined(BALLOON) || defined(_MainTex)
flat in int valueRow;

vec4 value(int index) { return texelFetch(values, ivec2((valueRow & 3) * 32 + index, valueRow >> 2), 0); }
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

// World x and z, got back from the place on the shadow map: one interpolated value less for each pixel.
vec2 onBoard()
{
    return (onShadowMap.xy - 0.5) / shadowArea.z + shadowArea.xy + sunSlope * (onShadowMap.z - SHADOW_FLOOR);
}

#if defined(GROUND) && (defined(GRID) || defined(_VARIANT_SUBDIVISION_BORDER))
#define MARKED
// Lines between the tiles, and the dashed border of a land parcel.
vec3 marks(vec3 seen)
{
    vec2 at = onBoard();
    vec2 inTile = fract(at);
    vec2 toEdge = min(inTile, 1.0 - inTile);
    float grid = 1.0 - smoothstep(0.015, 0.035, min(toEdge.x, toEdge.y));
    seen = mix(seen, vec3(1.0), grid * 0.4 * value(0).y);
#ifdef _VARIANT_SUBDIVISION_BORDER
    // The mask's first row lies at the tile's far side, its first column at the right.
    // The middle of the nearest side tells whether the parcel ends there; a corner alone only joins two lines.
    int row = inTile.y > 0.5 ? 0 : 3;
    int column = inTile.x > 0.5 ? 0 : 3;
    bool upright = toEdge.x < toEdge.y;
    float side = value(8 + (upright ? 1 : row))[upright ? column : 1];
    side = max(side, value(8 + row)[column] * step(max(toEdge.x, toEdge.y), 0.07));
    float along = upright ? at.y : at.x;
    float dash = step(0.4, fract(along * 2.0 + 0.2));
    float line = smoothstep(0.085, 0.06, min(toEdge.x, toEdge.y)) * side;
    seen = mix(seen, vec3(1.0), line * (0.25 + 0.6 * dash));
#endif
    return seen;
}
#endif

#ifdef BALLOON
const vec3 balloonColors[9] = vec3[](
    vec3(1.0, 0.98, 0.94), vec3(0.97, 0.79, 0.28), vec3(0.94, 0.53, 0.26), vec3(0.93, 0.56, 0.65), vec3(0.56, 0.42, 0.75),
    vec3(0.25, 0.56, 0.77), vec3(0.21, 0.65, 0.61), vec3(0.44, 0.70, 0.30), vec3(0.88, 0.36, 0.27));

vec3 balloonColor(float number) { return balloonColors[int(clamp(number, 0.0, 8.0))]; }

// Stripes around and across, crossing to a checker when the third number says so; then the holes of one that bursts.
vec3 stripes(vec3 seen)
{
    vec4 count = value(4);
    float around = mod(floor(onPicture.x * count.x * 2.0), 2.0);
    float across = mod(floor(onPicture.y * count.y), 2.0);
    float second = count.z > 0.5 ? abs(around - across) : max(around, across);
    if (fract(sin(dot(floor(onPicture * 40.0), vec2(12.99, 78.23))) * 43758.5) < value(0).z)
        discard;
    vec4 colors = value(5);
    return seen * (second > 0.5 ? balloonColor(colors.y) : balloonColor(colors.x));
}
#endif

void main()
{
#ifdef _VARIANT_UI
    if (_ClipStorage.z > _ClipStorage.x && (any(lessThan(onCanvas, _ClipStorage.xy)) || any(greaterThan(onCanvas, _ClipStorage.zw))))
        discard;
    vec3 seen = sunny;
#else
    vec3 seen = mix(shady, sunny, sunReaches());
#endif
#ifdef _MainTex
    float slice = mod(floor(value(0).w + 0.5), pictureSlices);
    vec4 shown = texture(picture, vec2(onPicture.x, (onPicture.y + pictureSlices - 1.0 - slice) / pictureSlices));
    seen = mix(seen, seen * shown.rgb, shown.a);
#endif
#ifdef BALLOON
    seen = stripes(seen);
#endif
#ifdef MARKED
    seen = marks(seen);
#endif
#if defined(SPOTLIGHT) && !defined(_VARIANT_UI) && !defined(_VARIANT_MERGE_SELECTED)
    float away = length(max(abs(onBoard() - _SpotLight.xy) - _SpotSides.xy, 0.0)) - _SpotLight.z;
    seen *= mix(1.0, mix(0.5, 0.78, smoothstep(0.2, -0.2, away)), _SpotLight.w);
#ifdef _VARIANT_FADE
    // What is seen through is like smoked glass: a pale haze beside the light would look like another one.
    seen *= mix(1.0, 0.4, _SpotLight.w);
#endif
#endif
#ifdef _VARIANT_FADE
    result = vec4(seen, opacity);
#else
    result = vec4(seen, 1.0);
#endif
}
