// Marks things: their edges shine in a colour, as far as they turn away from the eye.
blend alpha
depth on
[fragment]
in vec3 Position;
in vec3 Normal;
in vec4 VertexColor;
uniform vec4 Color;
uniform vec4 _RimColor;
uniform vec4 _RimPower;   // x: the smaller, the further the shine reaches inward
uniform vec4 _Brightness; // x: of the thing's own colour
uniform vec4 _Clearness;  // x: how much of what stands behind shows through the middle
out vec4 result;

void main() {
  vec3 normal = normalize(Normal);
  vec3 own = Lit(VertexColor.rgb * Color.rgb, normal, Position) * _Brightness.x;
  float edge = 1.0 - max(dot(normal, normalize(Eye.xyz - Position)), 0.0);
  float rim = pow(edge, 1.0 / max(_RimPower.x, 0.05));
  result = vec4(InFog(own + _RimColor.rgb * rim, Position), 1.0 - _Clearness.x * (1.0 - rim));
}
