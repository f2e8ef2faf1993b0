// A ring around a place on the ground, with a faint light inside.
blend alpha
cull off
depth read
[fragment]
in vec3 Position;
uniform vec4 _Center;
uniform vec4 _Radius;
uniform vec4 _RadiusWidth;
uniform vec4 _RadiusColor;
out vec4 result;

void main() {
  float off = distance(Position.xz, _Center.xz) - _Radius.x;
  float ring = 1.0 - smoothstep(0.0, _RadiusWidth.x, abs(off));
  float inside = off < 0.0 ? 0.08 * smoothstep(-_Radius.x, 0.0, off) : 0.0;
  result = vec4(_RadiusColor.rgb, _RadiusColor.a * max(ring, inside));
}
