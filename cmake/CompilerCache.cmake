# Lets ccache, where it is installed, hit across build folders and work trees.
find_program(ORV_CCACHE ccache)
if(ORV_CCACHE AND NOT CMAKE_CXX_COMPILER_LAUNCHER)
  set(CMAKE_CXX_COMPILER_LAUNCHER
      env CCACHE_BASEDIR=${CMAKE_SOURCE_DIR} CCACHE_NOHASHDIR=1
      CCACHE_SLOPPINESS=pch_defines,time_macros,include_file_mtime,include_file_ctime
      ${ORV_CCACHE})
  # It can only follow a precompiled header that is named in the preprocessed text.
  add_compile_options(-fpch-preprocess)
endif()
