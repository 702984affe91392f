// The functions of libzip that we call, loaded when they are first used: libzip brings a library
// for ciphers with it, which takes longer to load than all the others that a label needs.
#pragma once

#include <zip.h>

#include "base/late_function.h"

namespace orv {

#define ORV_ZIP_FUNCTION(function) ORV_LATE_FUNCTION("libzip.so.4", function)
ORV_ZIP_FUNCTION(zip_close)
ORV_ZIP_FUNCTION(zip_discard)
ORV_ZIP_FUNCTION(zip_error_fini)
ORV_ZIP_FUNCTION(zip_error_init_with_code)
ORV_ZIP_FUNCTION(zip_error_strerror)
ORV_ZIP_FUNCTION(zip_fclose)
ORV_ZIP_FUNCTION(zip_file_add)
ORV_ZIP_FUNCTION(zip_fopen_index)
ORV_ZIP_FUNCTION(zip_fread)
ORV_ZIP_FUNCTION(zip_get_error)
ORV_ZIP_FUNCTION(zip_name_locate)
ORV_ZIP_FUNCTION(zip_open)
ORV_ZIP_FUNCTION(zip_source_file)
ORV_ZIP_FUNCTION(zip_source_free)
#undef ORV_ZIP_FUNCTION

}  // namespace orv
