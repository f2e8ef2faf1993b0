// How deep things lie in the water: 0 at its surface, 1 at the limit. What is above it doesn't show.
[fragment]
in vec3 Position;
uniform vec4 _WaterHeight;          // x
uniform vec4 _ReciprocalDepthLimit; // x
out vec4 result;

void main() {
  float depth = (_WaterHeight.x - Position.y) * _ReciprocalDepthLimit.x;
  if (depth < 0.0) discard;
  result = vec4(vec3(min(depth, 1.0)), 1.0);
}
