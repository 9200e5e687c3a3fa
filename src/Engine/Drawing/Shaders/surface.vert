layout(location = 0) in vec3 position;
layout(location = 1) in vec4 normal;
layout(location = 2) in vec4 color;
layout(location = 3) in vec4 traits; // paint, openness, joint or sway, shine
layout(location = 4) in vec2 uv;

// One for each instance: the three rows of its place in the world, and what its shader asks for.
layout(location = 5) in vec4 rowX;
layout(location = 6) in vec4 rowY;
layout(location = 7) in vec4 rowZ;
layout(location = 8) in vec4 extra;
layout(location = 9) in vec4 tint;

#ifdef JOINTED
uniform sampler2D joints;
#endif

void place(out vec3 world, out vec3 facing)
{
    vec4 x = rowX, y = rowY, z = rowZ;
#ifdef JOINTED
    ivec2 at = ivec2(int(traits.z * 255.0 + 0.5) * 3, int(extra.y));
    x = texelFetch(joints, at, 0);
    y = texelFetch(joints, at + ivec2(1, 0), 0);
    z = texelFetch(joints, at + ivec2(2, 0), 0);
#endif
    vec4 local = vec4(position, 1.0);
    world = vec3(dot(x, local), dot(y, local), dot(z, local));
    // Uneven scales tilt slanted faces a little; nobody sees it, and the exact way takes twice as long.
    facing = normalize(vec3(dot(x.xyz, normal.xyz), dot(y.xyz, normal.xyz), dot(z.xyz, normal.xyz)));
#ifndef JOINTED
    // Leaves and flags move with the wind, each object in its own time.
    float phase = time * 0.27 + rowX.w * 0.11 + rowZ.w * 0.14;
    world.xz += traits.z * vec2(swing(phase), swing(phase * 1.3 + position.y * 0.5)) * 0.04;
#endif
}
