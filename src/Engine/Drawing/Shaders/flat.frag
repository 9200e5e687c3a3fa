uniform sampler2D picture;

in vec4 shade;
in vec2 onPicture;
out vec4 result;

void main()
{
#ifdef _MainTex
    result = texture(picture, onPicture) * shade;
#else
    result = shade;
#endif
}
