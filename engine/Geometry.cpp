#include "engine/Geometry.h"

namespace engine {

Affine Affine::operator*(const Affine& i) const {
    return {a * i.a + c * i.b, b * i.a + d * i.b,        a * i.c + c * i.d,
            b * i.c + d * i.d, a * i.tx + c * i.ty + tx, b * i.tx + d * i.ty + ty};
}

Affine Affine::inverse() const {
    const float determinant = a * d - b * c;
    if (determinant == 0) return {0, 0, 0, 0, 0, 0};
    const float f = 1 / determinant;
    return {d * f, -b * f, -c * f, a * f, (c * ty - d * tx) * f, (b * tx - a * ty) * f};
}

Rect Affine::operator()(const Rect& r) const {
    const Point corner = (*this)(r.origin);
    const Point right(a * r.size.width, b * r.size.width), up(c * r.size.height, d * r.size.height);
    return {corner.x + std::min(right.x, 0.f) + std::min(up.x, 0.f),
            corner.y + std::min(right.y, 0.f) + std::min(up.y, 0.f), std::abs(right.x) + std::abs(up.x),
            std::abs(right.y) + std::abs(up.y)};
}

}  // namespace engine
