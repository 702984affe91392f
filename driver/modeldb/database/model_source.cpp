#include "driver/modeldb/database/model_source.h"

#include "driver/modeldb/database/cdat.h"
#include "driver/modeldb/text/ini_reader.h"

namespace thermdrv {

int ResolveModelSource(const ModelSource& source) {
  constexpr int kFirstModel = 1;
  if (!source.IsPath()) return source.Block();
  if (const int block = FindCDatBlockForFile(source.Path())) return block;
  const int base = FindCDatBlockByName(ReadIniString("FileInfo", "Base", source.Path()));
  return base ? base : kFirstModel;
}

}  // namespace thermdrv
