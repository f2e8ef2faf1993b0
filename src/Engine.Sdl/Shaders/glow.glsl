// Adds the blurred shapes of chosen things as light in one colour.
blend add
cull off
depth off
[fragment]
in vec2 Uv;
uniform sampler2D MainTexture;
uniform vec4 Color;
uniform sampler2D _Solid; // the shapes before they were blurred
uniform vec4 _Intensity;  // x
out vec4 result;

void main() {
  vec3 blurred = texture(MainTexture, Uv).rgb;
  vec3 solid = texture(_Solid, Uv).rgb;
  float mask = max(max(blurred.r, blurred.g), blurred.b) - max(max(solid.r, solid.g), solid.b);
  result = vec4(Color.rgb * max(mask, 0.0) * _Intensity.x, 1.0);
}
