# Lets ccache, where it is installed, hit across build folders and work trees.
find_program(ORV_CCACHE ccache)
if(ORV_CCACHE AND NOT CMAKE_CXX_COMPILER_LAUNCHER)
  # DEPEND spares a miss the extra run of the preprocessor. PCH_EXTSUM spares every file the hashing
  # of its precompiled header, which is over 100 MB: see compile-and-checksum.
  set(CMAKE_CXX_COMPILER_LAUNCHER
      env CCACHE_BASEDIR=${CMAKE_SOURCE_DIR} CCACHE_NOHASHDIR=1 CCACHE_DEPEND=1 CCACHE_PCH_EXTSUM=1
      CCACHE_SLOPPINESS=pch_defines,time_macros
      ${ORV_CCACHE})
  # ccache refuses precompiled headers without this.
  add_compile_options(-fpch-preprocess)
endif()
