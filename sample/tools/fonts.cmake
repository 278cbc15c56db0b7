# The picture fonts: font_1 for names and numbers over the map, font_2 for reading, font_4 for large numbers. The seasons
# of the tournament have two of their own, for the chosen one and the others.
add_executable(fontmaker tools/fontmaker.cpp)
target_link_libraries(fontmaker PRIVATE PkgConfig::LIBS)

function(add_font NAME FACE SIZE EDGE)
    set(SOURCE /usr/share/fonts/truetype/dejavu/${FACE}.ttf)
    add_content("font/${NAME}.fnt;font/${NAME}.png"
        COMMAND fontmaker ${SOURCE} ${SIZE} ${EDGE} ${CONTENT}/font/${NAME}.fnt DEPENDS fontmaker ${SOURCE})
endfunction()

add_font(font_1 DejaVuSans-Bold 32 1.8)
add_font(font_2 DejaVuSans-Bold 30 0)
add_font(font_4 DejaVuSans-Bold 44 2.5)
add_font(pvpFnt DejaVuSans-Bold 32 0)
add_font(pvpFntGray DejaVuSans-Bold 30 0)
add_font(Dice DejaVuSans-Bold 72 4)

# The outline font, for what players type and for languages that have no picture fonts.
set(SOURCE /usr/share/fonts/truetype/dejavu/DejaVuSans.ttf)
add_content(font/outline.ttf COMMAND ${CMAKE_COMMAND} -E copy ${SOURCE} ${CONTENT}/font/outline.ttf DEPENDS ${SOURCE})
