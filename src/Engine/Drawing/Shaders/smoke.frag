in vec2 inPuff;
flat in float cover;
flat in float dim;
out vec4 result;

void main()
{
    // Lighter on the side of the sun.
    vec3 shade = vec3(0.95, 0.96, 0.97) + 0.05 * (inPuff.y - inPuff.x);
    result = vec4(shade * dim, cover * (1.0 - smoothstep(0.4, 1.0, dot(inPuff, inPuff))));
}
