// Marks things: their edges shine in a colour, as far as they turn away from the eye.
[fragment]
in vec3 Position;
in vec3 Normal;
in vec4 VertexColor;
uniform vec4 Color;
uniform vec4 _RimColor;
uniform vec4 _RimPower;   // x: the smaller, the further the shine reaches inward
uniform vec4 _Brightness; // x: of the thing's own colour
out vec4 result;

void main() {
  vec3 normal = normalize(Normal);
  vec3 own = Lit(VertexColor.rgb * Color.rgb, normal, Position) * _Brightness.x;
  float edge = 1.0 - max(dot(normal, normalize(Eye.xyz - Position)), 0.0);
  result = vec4(InFog(own + _RimColor.rgb * pow(edge, 1.0 / max(_RimPower.x, 0.05)), Position), 1.0);
}
