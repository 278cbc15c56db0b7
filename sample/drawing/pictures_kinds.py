"""Pictures of the richer kinds of nodes."""
import pictures
from kinds import PICTURES

pictures.PICTURES |= PICTURES
