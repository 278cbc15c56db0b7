# The six pictures that turn while the player waits.
set(SOURCE ${CMAKE_CURRENT_SOURCE_DIR}/tools/interlude.svg)
foreach(NUMBER RANGE 1 6)
    math(EXPR ANGLE "60 * (${NUMBER} - 1)")
    set(FILE ui/res/interlude/00${NUMBER}.png)
    add_content(${FILE}
        COMMAND sed s/ANGLE/${ANGLE}/ ${SOURCE} | ${RSVG} -o ${CONTENT}/${FILE} DEPENDS ${SOURCE})
endforeach()
