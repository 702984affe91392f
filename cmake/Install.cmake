# `cmake --install`. The build folder's bin/ and share/orv/ go below lib/orv/ as they are, so that
# programs find libraries, plug-ins and data beside themselves. The prefix's bin/ gets links to them.
set(ORV_PRIVATE_PREFIX lib/orv)
set(CMAKE_INSTALL_RPATH $ORIGIN $ORIGIN/..)
# Otherwise the build's own path is filled up with ":", so that it can be replaced when installing.
# An empty entry makes programs load libraries from the current folder.
set(CMAKE_BUILD_WITH_INSTALL_RPATH ON)
set(CMAKE_INSTALL_MESSAGE LAZY)

install(DIRECTORY ${ORV_INSTALLED_FOLDER} DESTINATION ${ORV_PRIVATE_PREFIX}/share)

# Installs a program, a shared library or a plug-in. Other kinds of target have no file of their own.
function(orv_install target)
  get_target_property(type ${target} TYPE)
  if(type STREQUAL MODULE_LIBRARY)
    install(TARGETS ${target} DESTINATION ${ORV_PRIVATE_PREFIX}/bin/plugins)
  elseif(type MATCHES "EXECUTABLE|SHARED_LIBRARY")
    install(TARGETS ${target} DESTINATION ${ORV_PRIVATE_PREFIX}/bin)
  endif()
  if(type STREQUAL EXECUTABLE)
    set(link ${CMAKE_CURRENT_BINARY_DIR}/links/${target})
    file(MAKE_DIRECTORY ${CMAKE_CURRENT_BINARY_DIR}/links)
    file(CREATE_LINK ../${ORV_PRIVATE_PREFIX}/bin/${target} ${link} SYMBOLIC)
    install(FILES ${link} DESTINATION bin)
  endif()
endfunction()

# orv_install_launcher(file program folder): installs a desktop or thumbnailer entry below share/,
# with the path of the installed program in place of @PROGRAM@.
function(orv_install_launcher file program folder)
  cmake_path(ABSOLUTE_PATH file)
  cmake_path(GET file FILENAME name)
  set(filled ${CMAKE_CURRENT_BINARY_DIR}/${name})
  # The prefix is known only when installing.
  install(
    CODE "get_filename_component(PROGRAM \"\${CMAKE_INSTALL_PREFIX}/bin/${program}\" ABSOLUTE)
          set(PROGRAM \"\\\"\${PROGRAM}\\\"\")
          configure_file(\"${file}\" \"${filled}\" @ONLY)")
  install(FILES ${filled} DESTINATION share/${folder})
endfunction()

# Makes file managers know the types and launchers that are installed so far.
function(orv_update_desktop)
  # With DESTDIR a package is being made, and its installation does this.
  install(CODE [[
    if(NOT DEFINED ENV{DESTDIR})
      set(share "${CMAKE_INSTALL_PREFIX}/share")
      execute_process(COMMAND update-mime-database "${share}/mime" COMMAND_ERROR_IS_FATAL ANY)
      execute_process(COMMAND update-desktop-database "${share}/applications"
                      COMMAND_ERROR_IS_FATAL ANY)
    endif()]])
endfunction()
