// Stands in for a shader that is missing or damaged.
cull off
[fragment]
in vec3 Position;
out vec4 result;

void main() {
  vec3 cell = floor(Position * 2.0);
  float odd = mod(cell.x + cell.y + cell.z, 2.0);
  result = vec4(mix(vec3(1.0, 0.0, 1.0), vec3(0.1, 0.0, 0.1), odd), 1.0);
}
