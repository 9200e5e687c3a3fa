in float height;
out float result;

void main() { result = height + SHADOW_FLOOR; }
