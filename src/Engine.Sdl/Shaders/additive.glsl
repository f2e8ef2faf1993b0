// Fire and light: brightens what is behind it.
blend add
cull off
depth read
[fragment]
in vec3 Position;
in vec2 Uv;
in vec4 VertexColor;
uniform vec4 Color;
uniform sampler2D MainTexture;
out vec4 result;

void main() {
  vec4 base = VertexColor * Color * texture(MainTexture, Uv);
  result = vec4(base.rgb, base.a);
}
