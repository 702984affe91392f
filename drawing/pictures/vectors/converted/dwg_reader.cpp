#include "drawing/pictures/vectors/converted/dwg_reader.h"

#include "common/text/translate.h"
#include "drawing/pictures/vectors/converted/converter.h"
#include "drawing/pictures/vectors/dxf/dxf_reader.h"

namespace orv {

TVectorImage ReadDwg(const QByteArray& file) {
  // Without "-nln" only the first layer would be written.
  static const TConverter kConverter{
      "ogr2ogr",
      {"-f", "DXF", "-nln", "entities", "-skipfailures", "out.dxf", "in.dwg"},
      "in.dwg",
      "out.dxf"};
  // ogr2ogr guesses the format by searching the text at the start. The zeros end that text, so the
  // file cannot pass for a format that names other files or servers.
  constexpr QByteArrayView kSignature("AC1015\0\0\0\0\0", 11);
  if (!file.startsWith("AC")) ThrowDamagedDrawing();
  try {
    if (file.startsWith(kSignature)) return ReadDxf(Convert(kConverter, file));
  } catch (const EInvalidGraphic&) {
    // Either the converter is missing, or it does not support the content. The user gets the same
    // advice.
  }
  throw EUnsupportedGraphic(Tr("This DWG drawing cannot be read. Please save it as DXF."), file);
}

}  // namespace orv
