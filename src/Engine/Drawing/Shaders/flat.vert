out vec4 shade;
out vec2 onPicture;

void main()
{
    vec3 world, facing;
    place(world, facing);
    gl_Position = toClip * vec4(world, 1.0);
    shade = color * tint;
    onPicture = extra.xy + uv * extra.zw;
}
