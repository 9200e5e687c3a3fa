// Heights on the shadow map are stored above this depth, so that an empty map, all 0, shades nothing.
#define SHADOW_FLOOR 64.0

uniform mat4 toClip;
uniform vec3 eye;
uniform float time;

// Colours are worked with as light: squared on the way in, and rooted on the way out.
vec3 toLight(vec3 display) { return display * display; }

// Leaves the middle tones alone and rounds off what is brighter than the screen.
vec3 toDisplay(vec3 light)
{
    vec3 square = light * light;
    return sqrt(light * inversesqrt(sqrt(1.0 + square * square)));
}

// Much like a sine, over 0..1, at a fraction of its cost.
float swing(float turns)
{
    float at = fract(turns) * 2.0 - 1.0;
    return 4.0 * at * (1.0 - abs(at));
}
