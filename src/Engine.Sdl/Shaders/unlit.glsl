cull off
[fragment]
in vec3 Position;
in vec2 Uv;
in vec4 VertexColor;
uniform vec4 Color;
uniform sampler2D MainTexture;
out vec4 result;

void main() {
  vec4 base = VertexColor * Color * texture(MainTexture, Uv);
  if (base.a < 0.5) discard;
  result = vec4(InFog(base.rgb, Position), 1.0);
}
