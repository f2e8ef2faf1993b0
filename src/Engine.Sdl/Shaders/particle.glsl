// Smoke, spray, trails and lines: soft colours that lie over what is behind them.
blend alpha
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
  result = vec4(InFog(base.rgb, Position), base.a);
}
