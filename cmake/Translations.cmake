# Each package keeps its texts in locale/<code>.po, a large one in several locale/<code>.<topic>.po.
# The programs use one domain, so the build merges them into one catalogue for each language.
find_program(ORV_MSGCAT msgcat REQUIRED)
find_program(ORV_MSGFMT msgfmt REQUIRED)

# orv_catalogue(file PO...): makes the catalogue `file` from the sources. They are merged in the
# form of Java properties, because msgcat warns of every "\r" when it writes a .po file.
function(orv_catalogue file)
  cmake_path(GET file PARENT_PATH folder)
  cmake_path(RELATIVE_PATH file BASE_DIRECTORY ${ORV_INSTALLED_FOLDER} OUTPUT_VARIABLE name)
  string(MAKE_C_IDENTIFIER ${name} merged)
  add_custom_command(
    OUTPUT ${file}
    COMMAND ${CMAKE_COMMAND} -E make_directory ${folder}
    COMMAND ${ORV_MSGCAT} --use-first --force-po --properties-output -o ${merged} ${ARGN}
    COMMAND ${ORV_MSGFMT} --check-format --properties-input -o ${file} ${merged}
    DEPENDS ${ARGN}
    COMMENT "Merging ${name}")
endfunction()

set(catalogues "")
foreach(code en_US de_DE)
  file(GLOB sources CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/*/locale/${code}*.po
       ${CMAKE_SOURCE_DIR}/packages/*/locale/${code}*.po
       ${CMAKE_SOURCE_DIR}/packages/*/*/locale/${code}*.po
       ${CMAKE_SOURCE_DIR}/plugins/*/locale/${code}*.po
       ${CMAKE_SOURCE_DIR}/plugins/*/*/locale/${code}*.po)
  set(catalogue ${ORV_INSTALLED_FOLDER}/Locale/${code}/LC_MESSAGES/orv.mo)
  orv_catalogue(${catalogue} ${sources})
  list(APPEND catalogues ${catalogue})
endforeach()
add_custom_target(translations ALL DEPENDS ${catalogues})
