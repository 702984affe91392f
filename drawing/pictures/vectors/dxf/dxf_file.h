// Parses a DXF file, text or binary, into records. The counts that a file states are never used to
// allocate memory or to loop: only what is really there is read.
#pragma once

#include <QHash>
#include <QPointF>
#include <QString>
#include <vector>

namespace orv::dxf {

struct TGroup {
  int Code = 0;
  double Number = 0;  // 0 if the code stands for a text; always finite
  QString Text;
};

// An entity, or an entry of a table.
struct TRecord {
  QString Type;
  std::vector<TGroup> Groups;
  std::vector<TRecord> Parts;  // the vertices of a polyline, the attributes of an insert

  // Returns the first group that has the code, or null. The functions below read its value.
  const TGroup* Find(int code) const;
  double Number(int code, double fallback = 0) const;
  int Integer(int code, int fallback = 0) const;
  QString Text(int code) const;
  // The group code of y is always that of x plus 10.
  QPointF Point(int code) const { return {Number(code), Number(code + 10)}; }

  // Reads all groups that have the code.
  QList<double> Numbers(int code) const;
  QList<QPointF> Points(int code) const;

  // Splits the record before each group that has the code. The groups before the first one are left
  // out.
  std::vector<TRecord> SplitAt(int code) const;
  // A record with only those groups that precede the first one with the code.
  TRecord Before(int code) const;
};

struct TBlock {
  QPointF Base;
  std::vector<TRecord> Entities;
};

// The parts of a DXF file. The keys of the maps are names in upper case.
struct TFile {
  QHash<QString, TRecord> Layers;
  QHash<QString, TRecord> LineTypes;
  QHash<QString, TRecord> TextStyles;
  QHash<QString, TBlock> Blocks;
  std::vector<TRecord> Entities;
  double LineTypeScale = 1;
};

// Throws EInvalidGraphic, also for a file that is cut off.
TFile Parse(const QByteArray& file);

}  // namespace orv::dxf
