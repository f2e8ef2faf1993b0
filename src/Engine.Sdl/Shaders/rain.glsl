// Falling drops: fine streaks, the fainter the further away.
blend alpha
cull off
depth read
[fragment]
in vec3 Position;
in vec2 Uv;
in vec4 VertexColor;
uniform vec4 Color;
out vec4 result;

void main() {
  vec2 at = vec2(fract(Uv.x * 2.0), Uv.y) * 2.0 - 1.0;
  float streak = (1.0 - at.x * at.x) * (1.0 - at.y * at.y);
  float away = distance(Eye.xyz, Position);
  vec3 light = Ambient.rgb + SunColor.rgb * 0.5 + 0.15;
  float alpha = streak * (0.35 + 0.3 * VertexColor.g) * Color.a * (1.0 - smoothstep(200.0, 1500.0, away)) * smoothstep(15.0, 90.0, away);
  result = vec4(light * Color.rgb, alpha);
}
