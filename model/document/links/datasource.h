// The interface of a datasource for data links. TzelDatasource implements it.
#pragma once

#include "drawing/shapes/shape_style.h"
#include "zelobjectsdb_export.h"

namespace orv {

class TDataSource;

class ZELOBJECTSDB_EXPORT IzelDatasource {
 public:
  virtual uint32_t DatasourceID() const = 0;
  // Has the same lifetime as the datasource, so it can tell the links when the datasource is
  // destroyed.
  virtual TDataSource& GetDatasource() = 0;
  // zeldbOLEDatabase or zeldbSQLDatabase, by the kind of its connection.
  virtual TzelDataBehavior GetDataBehavior() const = 0;

 protected:
  ~IzelDatasource() = default;
};

}  // namespace orv
