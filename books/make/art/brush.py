"""Drawing functions that all images use: soft shapes, shading and light."""
import math
import random

# The colours of all sample books. They fit a clear night with warm lamps.
NIGHT = "#1b1f4b"
DUSK = "#3a3f86"
LILAC = "#7d74bd"
PEACH = "#f3b7a4"
CREAM = "#fff3d6"
MOON = "#ffe7a3"
HONEY = "#ffc861"
AMBER = "#f09a4a"
CORAL = "#f26b5e"
ROSE = "#f79a8e"
BARK = "#7a4a3a"
COCOA = "#4d2c33"
INK = "#2a1a33"
MINT = "#8fdcc0"
FERN = "#3f8f86"
PINE = "#1f5260"
DEEP = "#173a50"


def mix(a, b, t):
    """Returns a colour between a and b. With `t` = 0 it is a, and with `t` = 1 it is b."""
    pa, pb = (tuple(int(c[i : i + 2], 16) for i in (1, 3, 5)) for c in (a, b))
    return "#%02x%02x%02x" % tuple(round(x + (y - x) * t) for x, y in zip(pa, pb))


def smooth(points, closed=True, tension=0.5):
    """Returns a smooth SVG path through the points. A point with a third value of 0 becomes a sharp
    corner.
    """
    pts = [(p[0], p[1], p[2] if len(p) > 2 else 1) for p in points]
    n = len(pts)

    def at(i):
        return pts[i % n] if closed else pts[max(0, min(n - 1, i))]

    path = "M%.2f %.2f" % pts[0][:2]
    for i in range(n if closed else n - 1):
        p0, p1, p2, p3 = at(i - 1), at(i), at(i + 1), at(i + 2)
        k1, k2 = tension / 3 * 2 * p1[2], tension / 3 * 2 * p2[2]
        c1 = p1[0] + (p2[0] - p0[0]) * k1 / 2, p1[1] + (p2[1] - p0[1]) * k1 / 2
        c2 = p2[0] - (p3[0] - p1[0]) * k2 / 2, p2[1] - (p3[1] - p1[1]) * k2 / 2
        path += "C%.2f %.2f %.2f %.2f %.2f %.2f" % (*c1, *c2, p2[0], p2[1])
    return path + ("Z" if closed else "")


def oval(x, y, rx, ry=None, turn=0):
    """Returns an ellipse as an SVG path, so that it can be filled and used for clipping like all other
    shapes.
    """
    ry = rx if ry is None else ry
    a = math.radians(turn)
    dx, dy = rx * math.cos(a), rx * math.sin(a)
    return "M%.2f %.2fA%.2f %.2f %.1f 1 1 %.2f %.2fA%.2f %.2f %.1f 1 1 %.2f %.2fZ" % (
        x - dx,
        y - dy,
        rx,
        ry,
        turn,
        x + dx,
        y + dy,
        rx,
        ry,
        turn,
        x - dx,
        y - dy,
    )


def rounded(w, h, r):
    """Returns a rectangle with rounded corners. Its centre is at (0, 0)."""
    x, y = w / 2, h / 2
    return "M%g %gH%gQ%g %g %g %gV%gQ%g %g %g %gH%gQ%g %g %g %gV%gQ%g %g %g %gZ" % (
        r - x,
        -y,
        x - r,
        x,
        -y,
        x,
        r - y,
        y - r,
        x,
        y,
        x - r,
        y,
        r - x,
        -x,
        y,
        -x,
        y - r,
        r - y,
        -x,
        -y,
        r - x,
        -y,
    )


class Picture:
    """An SVG image. All sizes are in points of the page."""

    def __init__(self, width, height, origin=(0, 0)):
        self.size, self.origin = (width, height), origin
        self.defs, self.body, self.names = [], [], 0
        self.blurs, self.paints = {}, {}

    def name(self):
        self.names += 1
        return "n%d" % self.names

    def add(self, svg):
        self.body.append(svg)

    def push(self, transform="", opacity=1):
        self.add('<g transform="%s" opacity="%g">' % (transform, opacity))

    def pop(self):
        self.add("</g>")

    def blur(self, amount):
        key = round(amount, 2)
        if key not in self.blurs:
            self.blurs[key] = self.name()
            self.defs.append(
                '<filter id="%s" x="-100%%" y="-100%%" width="300%%" height="300%%" '
                'color-interpolation-filters="sRGB"><feGaussianBlur stdDeviation="%g"/></filter>'
                % (self.blurs[key], amount)
            )
        return 'filter="url(#%s)"' % self.blurs[key]

    def down(self, *colours, x2=0, y2=1):
        """Returns a gradient from the top to the bottom of a shape. A colour can also be a tuple (colour,
        offset, opacity).
        """
        return self.gradient("linear", 'x1="0" y1="0" x2="%g" y2="%g"' % (x2, y2), colours)

    def round(self, *colours, cx=0.5, cy=0.5, r=0.5):
        return self.gradient("radial", 'cx="%g" cy="%g" r="%g"' % (cx, cy, r), colours)

    def gradient(self, kind, where, colours):
        key = (kind, where, colours)
        if key in self.paints:
            return self.paints[key]
        stops = ""
        for i, c in enumerate(colours):
            c = c if isinstance(c, tuple) else (c,)
            place = c[1] if len(c) > 1 and c[1] is not None else i / max(1, len(colours) - 1)
            stops += '<stop offset="%g" stop-color="%s" stop-opacity="%g"/>' % (
                place,
                c[0],
                c[2] if len(c) > 2 else 1,
            )
        name = self.name()
        self.defs.append('<%sGradient id="%s" %s>%s</%sGradient>' % (kind, name, where, stops, kind))
        self.paints[key] = "url(#%s)" % name
        return self.paints[key]

    def fill(self, path, colour, opacity=1, blur=0, extra=""):
        self.add(
            '<path d="%s" fill="%s" opacity="%g" %s %s/>'
            % (path, colour, opacity, self.blur(blur) if blur else "", extra)
        )

    def line(self, path, colour, width, opacity=1, blur=0):
        self.add(
            '<path d="%s" fill="none" stroke="%s" stroke-width="%g" stroke-linecap="round" '
            'stroke-linejoin="round" opacity="%g" %s/>'
            % (path, colour, width, opacity, self.blur(blur) if blur else "")
        )

    def inside(self, path):
        """Clips everything that is drawn until the matching call of `pop` to the path."""
        name = self.name()
        self.defs.append('<clipPath id="%s"><path d="%s"/></clipPath>' % (name, path))
        self.add('<g clip-path="url(#%s)">' % name)

    def form(self, path, colour, light=None, dark=None, soft=8, lift=(-6, -8), strength=0.75):
        """Draws a shape that looks three-dimensional. One side is lighter than the colour, and the other side
        is darker.
        """
        light = light or mix(colour, CREAM, 0.45)
        dark = dark or mix(colour, NIGHT, 0.5)
        self.fill(path, colour)
        self.inside(path)
        # The light edge is the part of the shape that a shifted copy of the shape does not cover. The dark
        # edge is on the other side.
        for tone, (dx, dy), share in ((dark, lift, strength), (light, (-lift[0], -lift[1]), strength * 0.8)):
            mask = self.name()
            self.defs.append(
                '<mask id="%s" maskUnits="userSpaceOnUse" x="-4000" y="-4000" width="8000" height="8000">'
                '<rect x="-4000" y="-4000" width="8000" height="8000" fill="#fff"/>'
                '<path d="%s" transform="translate(%g %g)" fill="#000" %s/></mask>'
                % (mask, path, dx, dy, self.blur(soft))
            )
            self.add('<path d="%s" fill="%s" opacity="%g" mask="url(#%s)"/>' % (path, tone, share, mask))
        self.pop()

    def glow(self, x, y, r, colour, opacity=0.6):
        self.add(
            '<circle cx="%g" cy="%g" r="%g" fill="%s" opacity="%g"/>'
            % (
                x,
                y,
                r,
                self.round((colour, 0, 1), (colour, 0.35, 0.45), (colour, 0.7, 0.12), (colour, 1, 0)),
                opacity,
            )
        )

    def svg(self):
        w, h = self.size
        return (
            '<svg xmlns="http://www.w3.org/2000/svg" width="%g" height="%g" viewBox="%g %g %g %g">'
            "<defs>%s</defs>%s</svg>"
            % (w, h, self.origin[0], self.origin[1], w, h, "".join(self.defs), "".join(self.body))
        )


def dice(seed):
    return random.Random(seed)
