# Each layout has a variant for the right-to-left language in arab/, and one to come back to in left/. One call writes
# them all: a thousand took longer to start than to run.
set(MIRROR ${CMAKE_CURRENT_SOURCE_DIR}/tools/mirror.py)
file(GLOB FOLDERS RELATIVE ${CMAKE_CURRENT_SOURCE_DIR}/content content/ui/ui_*)
foreach(FOLDER ${FOLDERS})
    set(SOURCE ${CMAKE_CURRENT_SOURCE_DIR}/content/${FOLDER})
    file(GLOB LAYOUTS CONFIGURE_DEPENDS ${SOURCE}/*.xml)
    set(VARIANTS)
    foreach(LAYOUT ${LAYOUTS})
        cmake_path(GET LAYOUT FILENAME NAME)
        list(APPEND VARIANTS ${FOLDER}/arab/${NAME} ${FOLDER}/left/${NAME})
    endforeach()
    add_content("${VARIANTS}" COMMAND ${PYTHON} ${MIRROR} ${SOURCE} ${CONTENT}/${FOLDER} DEPENDS ${LAYOUTS} ${MIRROR})
endforeach()
