#version 330

in vec2 fragTexture;
in vec4 fragColor;
in vec4 fragForm;
in vec2 fragClipPoint;
flat in vec2 fragMarks;
flat in vec3 fragClip;

uniform sampler2D atlas;
uniform sampler2D picture;
uniform vec4 materialColor;
uniform vec2 effects; // grey, flash

out vec4 result;

const float KindBox = 0.0;
const float KindOutline = 1.0;
const float KindPicture = 2.0;
const float AtlasSize = 2048.0;
const float AtlasRange = 8.0;

// Distance to the edge of a rounded box around the origin, inside negative.
float boxDistance(vec2 point, vec2 halfSize, float radius)
{
    vec2 corner = abs(point) - halfSize + radius;
    return length(max(corner, 0.0)) + min(max(corner.x, corner.y), 0.0) - radius;
}

// How much of a pixel lies inside, for a distance in the units of a point that changes so much from pixel to pixel.
float inside(float distance, float pixel)
{
    return clamp(0.5 - distance / pixel, 0.0, 1.0);
}

float pixelSize(vec2 point)
{
    return max(length(dFdx(point)), 1e-6);
}

void main()
{
    float pixel = pixelSize(fragTexture);
    vec4 color = fragColor;
    if (fragMarks.x == KindOutline)
    {
        float texels = (texture(atlas, fragTexture).r * 255.0 - 128.0) / 127.0 * AtlasRange + fragForm.x;
        float soft = max(pixel * AtlasSize, fragForm.y * 2.0);
        color.a *= clamp(0.5 + texels / soft, 0.0, 1.0);
    }
    else if (fragMarks.x == KindBox)
    {
        float distance = boxDistance(fragTexture, fragForm.xy, fragForm.z);
        distance = fragForm.w < 0.0 ? abs(distance - fragForm.w / 2.0) + fragForm.w / 2.0 : distance;
        float fade = inside(distance, max(pixel, fragForm.w * 2.0));
        color.a *= fragForm.w > 0.0 ? fade * fade * (3.0 - 2.0 * fade) : fade;
    }
    else if (fragMarks.x == KindPicture)
    {
        color *= texture(picture, fragTexture);
        color.a *= inside(boxDistance(fragForm.xy, fragForm.zw, fragMarks.y), pixelSize(fragForm.xy));
    }

    if (fragClip.x > 0.0)
    {
        color.a *= inside(boxDistance(fragClipPoint, fragClip.xy, fragClip.z), pixelSize(fragClipPoint));
    }

    color *= materialColor;
    color.rgb = mix(color.rgb, vec3(dot(color.rgb, vec3(0.3, 0.6, 0.1))), effects.x);
    color.rgb = mix(color.rgb, vec3(1.0), effects.y);
    result = color;
}
