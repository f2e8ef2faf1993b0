// A picture as it is, over the whole target.
cull off
depth off
[fragment]
in vec2 Uv;
uniform sampler2D MainTexture;
uniform vec4 Color;
out vec4 result;

void main() { result = texture(MainTexture, Uv) * Color; }
