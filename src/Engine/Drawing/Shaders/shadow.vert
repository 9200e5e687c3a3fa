out float height;

void main()
{
    vec3 world, facing;
    place(world, facing);
    gl_Position = toClip * vec4(world, 1.0);
    height = world.y;
}
