# Each layout has a variant for the right-to-left language in arab/, and one to come back to in left/.
set(MIRROR ${CMAKE_CURRENT_SOURCE_DIR}/tools/mirror.py)
file(GLOB LAYOUTS CONFIGURE_DEPENDS RELATIVE ${CMAKE_CURRENT_SOURCE_DIR}/content content/ui/*/*.xml)
foreach(LAYOUT ${LAYOUTS})
    cmake_path(GET LAYOUT PARENT_PATH FOLDER)
    cmake_path(GET LAYOUT FILENAME NAME)
    set(SOURCE ${CMAKE_CURRENT_SOURCE_DIR}/content/${LAYOUT})
    add_content(${FOLDER}/arab/${NAME}
        COMMAND ${PYTHON} ${MIRROR} ${SOURCE} ${CONTENT}/${FOLDER}/arab/${NAME} DEPENDS ${SOURCE} ${MIRROR})
    add_content(${FOLDER}/left/${NAME}
        COMMAND ${CMAKE_COMMAND} -E copy ${SOURCE} ${CONTENT}/${FOLDER}/left/${NAME} DEPENDS ${SOURCE})
endforeach()
