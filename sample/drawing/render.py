"""Makes PNG files of drawings, in this process: rsvg-convert needs longer to start than to draw most of them."""
import ctypes
import math

rsvg, cairo, gobject = (ctypes.CDLL(name) for name in ('librsvg-2.so.2', 'libcairo.so.2', 'libgobject-2.0.so.0'))
UNLIMITED, ARGB = 1, 0  # however long the text is; the format of the picture


class Rectangle(ctypes.Structure):
    _fields_ = [(name, ctypes.c_double) for name in ('x', 'y', 'width', 'height')]


def made(make, *arguments):
    make.restype = ctypes.c_void_p
    return ctypes.c_void_p(make(*arguments))


def render(svg, width, height, file):
    text, whole = svg.encode(), Rectangle(0, 0, width, height)
    drawing = made(rsvg.rsvg_handle_new_with_flags, UNLIMITED)
    surface = made(cairo.cairo_image_surface_create, ARGB, math.ceil(width), math.ceil(height))
    context = made(cairo.cairo_create, surface)
    is_drawn = (rsvg.rsvg_handle_write(drawing, text, ctypes.c_size_t(len(text)), None)
                and rsvg.rsvg_handle_close(drawing, None)
                and rsvg.rsvg_handle_render_document(drawing, context, ctypes.byref(whole), None)
                and not cairo.cairo_surface_write_to_png(surface, str(file).encode()))
    cairo.cairo_destroy(context)
    cairo.cairo_surface_destroy(surface)
    gobject.g_object_unref(drawing)
    if not is_drawn:
        raise RuntimeError('cannot draw %s' % file)
