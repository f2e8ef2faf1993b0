// One plain colour without light or air: masks, outlines.
[fragment]
in vec4 VertexColor;
uniform vec4 Color;
out vec4 result;

void main() { result = vec4(Color.rgb * VertexColor.rgb, 1.0); }
