# Each layout has a variant for the right-to-left language in arab/, and one to come back to in left/. One call writes
# them all: a thousand took longer to start than to run.
set(MIRROR ${CMAKE_CURRENT_SOURCE_DIR}/tools/mirror.py)
set(FOLDER ui/ui_1024_768)
file(GLOB LAYOUTS CONFIGURE_DEPENDS ${CMAKE_CURRENT_SOURCE_DIR}/content/${FOLDER}/*.xml)
foreach(LAYOUT ${LAYOUTS})
    cmake_path(GET LAYOUT FILENAME NAME)
    list(APPEND VARIANTS ${FOLDER}/arab/${NAME} ${FOLDER}/left/${NAME})
endforeach()
add_content("${VARIANTS}"
    COMMAND ${PYTHON} ${MIRROR} ${CMAKE_CURRENT_SOURCE_DIR}/content/${FOLDER} ${CONTENT}/${FOLDER}
    DEPENDS ${LAYOUTS} ${MIRROR} COMMENT "Mirroring the layouts")
