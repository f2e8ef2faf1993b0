// Like lit, but see-through: ghosts of buildings that are being placed, shields.
blend alpha
depth read
[fragment]
in vec3 Position;
in vec3 Normal;
in vec2 Uv;
in vec4 VertexColor;
uniform vec4 Color;
out vec4 result;

void main() {
  vec4 base = VertexColor * Color;
  result = vec4(InFog(Lit(base.rgb, normalize(Normal), Position), Position), base.a);
}
