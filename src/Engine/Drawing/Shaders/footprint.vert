out vec3 inWorld;
flat out vec4 area; // centre and size on the ground
flat out vec4 shade;

void main()
{
    vec3 facing;
    place(inWorld, facing);
    gl_Position = toClip * vec4(inWorld, 1.0);
    area = extra;
    shade = tint;
}
