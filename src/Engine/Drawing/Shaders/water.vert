out vec3 shade;
out float fromShore; // in tiles
flat out float dim; // with the city around a spotlight or a merge

void main()
{
    vec3 world, facing;
    place(world, facing);
    gl_Position = toClip * vec4(world, 1.0);
    dim = sqrt(_MergeFade.x) * mix(1.0, 0.5, _SpotLight.w);
    float swell = sin(world.x * 0.9 + world.z * 0.35 + time * 0.7) * sin(world.z * 0.8 - world.x * 0.25 + time * 0.5);
    // Far out the mesh is too coarse for waves.
    shade = toDisplay(toLight(color.rgb) * (1.0 + (0.12 - 0.1 * traits.y) * swell));
    // The waves run up the beach, each stretch in its own time.
    fromShore = traits.y * 4.0 + 0.05 * sin(time * 1.1 + world.x * 1.7 + world.z * 1.3) + 0.04 * sin(time * 0.6 - world.x * 0.8 + world.z * 2.1);
}
