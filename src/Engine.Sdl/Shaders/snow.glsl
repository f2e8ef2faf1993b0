// Flakes that sink and flutter by themselves; each has a rhythm of its own in its colour.
blend alpha
cull off
depth read
[vertex]
layout(location = 0) in vec3 position;
layout(location = 2) in vec2 uv;
layout(location = 3) in vec4 color;
layout(location = 4) in mat4 world;
uniform vec4 _FlutterSpeed;
uniform vec4 _DropSpeed;
uniform vec4 _FlutterAmplitude;
uniform vec4 _DropDist;
uniform vec4 _rotation;
uniform vec4 _timeOffset;
out vec3 Position;
out vec2 Uv;

void main() {
  float t = Time.x + _timeOffset.x + color.r * 40.0;
  vec3 at = position;
  float fallen = fract((t * _DropSpeed.x) / _DropDist.x + color.g) * _DropDist.x;
  at.y -= fallen;
  at.x += fallen * (_rotation.x - 0.5) * 0.4 + sin(t * _FlutterSpeed.x * 0.05 + color.g * 6.28) * _FlutterAmplitude.x * 0.1;
  at.z += cos(t * _FlutterSpeed.x * 0.04 + color.r * 6.28) * _FlutterAmplitude.x * 0.1;
  Position = (world * vec4(at, 1.0)).xyz;
  Uv = uv;
  gl_Position = ViewProjection * vec4(Position, 1.0);
}
[fragment]
in vec3 Position;
in vec2 Uv;
uniform vec4 Color;
uniform vec4 _Alpha;
out vec4 result;

void main() {
  vec2 at = fract(Uv * 2.0) * 2.0 - 1.0;
  float soft = 1.0 - smoothstep(0.1, 1.0, length(at));
  vec3 light = Ambient.rgb + SunColor.rgb * 0.6 + 0.1;
  result = vec4(light * Color.rgb, soft * _Alpha.x * Color.a * smoothstep(10.0, 60.0, distance(Eye.xyz, Position)));
}
