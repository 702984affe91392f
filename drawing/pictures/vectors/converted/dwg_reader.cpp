#include "drawing/pictures/vectors/converted/dwg_reader.h"

#include "common/text/translate.h"
#include "drawing/pictures/vectors/converted/converter.h"
#include "drawing/pictures/vectors/dxf/dxf_reader.h"

namespace orv {

TVectorImage ReadDwg(const QByteArray& file) {
  // Without "-if" the content could pass for a format that names other files or servers.
  static const TConverter kConverter{
      "ogr2ogr",
      {"-if", "CAD", "-f", "DXF", "-skipfailures", "out.dxf", "in.dwg"},
      "in.dwg",
      "out.dxf"};
  if (!file.startsWith("AC")) ThrowDamagedDrawing();
  try {
    if (file.startsWith("AC1015")) return ReadDxf(Convert(kConverter, file));
  } catch (const EInvalidGraphic&) {
    // The converter is missing, or the file holds what it does not know. The advice is the same.
  }
  throw EUnsupportedGraphic(Tr("This DWG drawing cannot be read. Please save it as DXF."), file);
}

}  // namespace orv
