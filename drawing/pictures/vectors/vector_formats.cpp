#include "drawing/pictures/vectors/vector_formats.h"

#include "drawing/pictures/formats/picture_formats.h"
#include "drawing/pictures/vectors/converted/dwg_reader.h"
#include "drawing/pictures/vectors/converted/hpgl_reader.h"
#include "drawing/pictures/vectors/converted/metafile_reader.h"
#include "drawing/pictures/vectors/dxf/dxf_reader.h"

namespace orv {
namespace {

constexpr struct {
  const char* Extension;
  const char* Description;
  const char* ClassName;
  TVectorGraphic::TReader Reader;
} kFormats[] = {
    {"dxf", "AutoCAD DXF", "TsgCADdxfImage", ReadDxf},
    {"dwg", "AutoCAD DWG", "TsgDWGImage", ReadDwg},
    {"hpgl2", "HPGL/2 image", "TsgHPGLImage", ReadHpgl},
    {"hpgl", "HPGL/2 image", "TsgHPGLImage", ReadHpgl},
    {"plt", "HPGL/2 image", "TsgHPGLImage", ReadHpgl},
    {"pcl", "HPGL/2 image", "TsgHPGLImage", ReadHpgl},
    {"emf", "Enhanced Metafiles", "TMetafile", ReadMetafile},
    {"wmf", "Metafiles", "TMetafile", ReadMetafile},
};

}  // namespace

void RegisterVectorFormats() {
  for (const auto& format : kFormats) {
    RegisterPictureFormat(
        {format.Extension, format.Description, format.ClassName,
         [format] { return std::make_unique<TVectorGraphic>(format.ClassName, format.Reader); }});
  }
}

}  // namespace orv
