# The pictures that drawing/ draws; drawing/pictures.py names them.
set(DRAWING ${CMAKE_CURRENT_SOURCE_DIR}/drawing)
file(GLOB DRAWING_SOURCES CONFIGURE_DEPENDS ${DRAWING}/*.py)
set_property(DIRECTORY APPEND PROPERTY CMAKE_CONFIGURE_DEPENDS ${DRAWING_SOURCES})
execute_process(COMMAND ${CMAKE_COMMAND} -E env PYTHONDONTWRITEBYTECODE=1 ${PYTHON} ${DRAWING}/draw.py --names
    OUTPUT_VARIABLE DRAWN COMMAND_ERROR_IS_FATAL ANY)
add_executable(cutter tools/cutter.cpp)
target_link_libraries(cutter PRIVATE PkgConfig::LIBS)
add_content("${DRAWN}"
    COMMAND ${CMAKE_COMMAND} -E env PYTHONDONTWRITEBYTECODE=1 ${PYTHON} ${DRAWING}/draw.py ${CONTENT} $<TARGET_FILE:cutter>
    DEPENDS ${DRAWING_SOURCES} cutter COMMENT "Drawing the pictures")
