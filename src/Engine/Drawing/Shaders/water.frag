in vec3 shade;
in float fromShore;
flat in float dim;
out vec4 result;

void main()
{
    float foam = 1.0 - smoothstep(0.05, 0.09, fromShore);
    foam = max(foam, 0.45 * (smoothstep(0.2, 0.25, fromShore) - smoothstep(0.27, 0.32, fromShore)));
    result = vec4(mix(shade, vec3(0.96, 0.99, 1.0), foam) * dim, 1.0);
}
