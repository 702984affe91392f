#include "drawing/pictures/vectors/dxf/dxf_reader.h"

#include <QTransform>
#include <QVector3D>

#include "drawing/pictures/vectors/dxf/dxf_colors.h"
#include "drawing/pictures/vectors/dxf/dxf_hatch.h"
#include "drawing/pictures/vectors/dxf/dxf_outlines.h"
#include "drawing/pictures/vectors/dxf/dxf_text.h"

namespace orv {
namespace dxf {
namespace {

// The look of an entity, and the values that the entities of a block inherit from its insertion.
struct TContext {
  QTransform Placement;
  const TRecord* Layer = nullptr;
  QColor Color = Qt::black;
  const TRecord* LineType = nullptr;
  int Depth = 0;
};

struct TEntityKind {
  QList<TMark> (*Marks)(const TRecord&, TLineArt&);
  bool HasOwnPlane;  // otherwise it uses world coordinates
};

const QHash<QString, TEntityKind> kEntityKinds{
    {"3DFACE", {FaceMarks, false}}, {"ARC", {ArcMarks, true}},
    {"CIRCLE", {ArcMarks, true}},   {"ELLIPSE", {EllipseMarks, false}},
    {"HATCH", {HatchMarks, true}},  {"LEADER", {LeaderMarks, false}},
    {"LINE", {LineMarks, false}},   {"LWPOLYLINE", {LightPolylineMarks, true}},
    {"POINT", {PointMarks, false}}, {"POLYLINE", {PolylineMarks, true}},
    {"SOLID", {SolidMarks, true}},  {"SPLINE", {SplineMarks, false}},
    {"TRACE", {SolidMarks, true}}};

// Returns the transform from an entity's plane to world coordinates, by the "arbitrary axis
// algorithm" of the format.
QTransform PlaneOf(const TRecord& entity) {
  const auto part = [&](int code, double fallback) {
    return static_cast<float>(std::clamp(entity.Number(code, fallback), -1e6, 1e6));
  };
  const QVector3D z = QVector3D(part(210, 0), part(220, 0), part(230, 1)).normalized();
  if (z.isNull() || IsSpatialPolyline(entity)) return {};
  const bool isNearlyLevel = std::abs(z.x()) < 1 / 64.0f && std::abs(z.y()) < 1 / 64.0f;
  const QVector3D x = QVector3D::normal(isNearlyLevel ? QVector3D(0, 1, 0) : QVector3D(0, 0, 1), z);
  const QVector3D y = QVector3D::normal(z, x);
  const double elevation = entity.Number(38, entity.Number(30));
  return {x.x(), x.y(), y.x(), y.y(), z.x() * elevation, z.y() * elevation};
}

// Returns the lengths of dashes and gaps. In the file, negative lengths are gaps and 0 is a dot.
QList<double> DashesOf(const TRecord& lineType, double scale) {
  QList<double> dashes;
  for (const double length : lineType.Numbers(49)) {
    const bool isGapDue = dashes.size() % 2 != 0;
    if ((length < 0) != isGapDue) dashes << 0;
    dashes << std::abs(length * scale);
  }
  if (dashes.size() == 1) return {};
  if (dashes.size() % 2 != 0) dashes << 0;
  return dashes;
}

bool IsFrozen(const TRecord& layer) {
  return layer.Integer(70) & 1;
}

bool IsPlotted(const TRecord& layer) {
  return layer.Integer(62) >= 0 && layer.Integer(290, 1) != 0;
}

class TRenderer {
 public:
  explicit TRenderer(TFile file) : FFile(std::move(file)) {}

  TVectorImage Run() && {
    const TContext world{QTransform::fromScale(1, -1), &Entry(FFile.Layers, "0"), Qt::black,
                         &FNone};
    for (const bool paperSpace : {false, true}) {
      for (const TRecord& entity : FFile.Entities) {
        if ((entity.Integer(67) != 0) == paperSpace) Draw(entity, world);
      }
      if (!FArt.IsEmpty()) break;
    }
    return std::move(FArt).Finish();
  }

 private:
  const TRecord& Entry(const QHash<QString, TRecord>& table, const QString& name) {
    const auto entry = table.constFind(KeyOf(name));
    if (entry == table.constEnd()) return FNone;
    Charge(*entry);
    return *entry;
  }

  static QString KeyOf(const QString& name) {
    constexpr qsizetype kLongestName = 255;
    return name.left(kLongestName).trimmed().toUpper();
  }

  // Adds the time for searching the record's groups to the work done so far, which is limited.
  void Charge(const TRecord& record) {
    constexpr double kGroupsPerStep = 16;
    FArt.Spend(static_cast<double>(record.Groups.size() + 1) / kGroupsPerStep);
  }

  TContext ContextOf(const TRecord& entity, const TContext& outer) {
    TContext own = outer;
    if (const QString layer = entity.Text(8); !layer.isEmpty() && layer != u"0")
      own.Layer = &Entry(FFile.Layers, layer);
    else
      Charge(*own.Layer);
    own.Color = ColorOf(entity, ColorOf(*own.Layer, Qt::black, Qt::black), outer.Color);
    const QString lineType = KeyOf(entity.Text(6));
    const bool byLayer = lineType.isEmpty() || lineType == u"BYLAYER";
    if (lineType != u"BYBLOCK")
      own.LineType = &Entry(FFile.LineTypes, byLayer ? own.Layer->Text(6) : lineType);
    else
      Charge(*own.LineType);
    return own;
  }

  void Draw(const TRecord& entity, const TContext& outer) {
    FArt.Spend(1);
    Charge(entity);
    for (const TRecord& part : entity.Parts) Charge(part);
    const TContext own = ContextOf(entity, outer);
    if (entity.Integer(60) != 0 || IsFrozen(*own.Layer)) return;
    if (entity.Type == u"INSERT") return DrawInsert(entity, own);
    if (!IsPlotted(*own.Layer)) return;
    // Dimensions and tables refer to a block that contains their picture.
    if (entity.Type.endsWith(u"DIMENSION")) return DrawBlock(entity, {}, own);
    if (entity.Type == u"ACAD_TABLE")
      return DrawBlock(entity, QTransform::fromTranslate(entity.Number(10), entity.Number(20)),
                       own);

    if (const auto kind = kEntityKinds.constFind(KeyOf(entity.Type)); kind != kEntityKinds.end())
      Add(kind->Marks(entity, FArt), entity, kind->HasOwnPlane, own);
    else if (entity.Type == u"MTEXT")
      Add(ParagraphMarks(entity, StyleOf(entity), FArt), entity, false, own);
    else if (IsShownText(entity))
      Add(TextMarks(entity, StyleOf(entity), FArt), entity, true, own);
  }

  static bool IsShownText(const TRecord& entity) {
    constexpr int kInvisible = 1, kConstant = 2;
    const int flags = entity.Integer(70) & (kInvisible | kConstant);
    return entity.Type == u"TEXT" || (entity.Type == u"ATTRIB" && !(flags & kInvisible)) ||
           (entity.Type == u"ATTDEF" && flags == kConstant);
  }

  const TRecord& StyleOf(const TRecord& text) {
    return Entry(FFile.TextStyles, text.Find(7) ? text.Text(7) : "Standard");
  }

  void Add(QList<TMark> marks, const TRecord& entity, bool hasOwnPlane, const TContext& context) {
    const QTransform placement =
        hasOwnPlane ? PlaneOf(entity) * context.Placement : context.Placement;
    const QList<double> dashes =
        DashesOf(*context.LineType, FFile.LineTypeScale * entity.Number(48, 1));
    for (TMark& mark : marks) {
      mark.Color = context.Color;
      if (!mark.Filled && entity.Type != u"HATCH") mark.Dashes = dashes;
      FArt.Add(std::move(mark), placement);
    }
  }

  void DrawInsert(const TRecord& insert, const TContext& context) {
    const int columns = std::max(insert.Integer(70), 1), rows = std::max(insert.Integer(71), 1);
    FArt.Spend(double(columns) * rows);
    const QTransform grid =
        QTransform::fromTranslate(insert.Number(10), insert.Number(20)).rotate(insert.Number(50)) *
        PlaneOf(insert);
    for (int cell = 0; cell < columns * rows; ++cell) {
      const auto [row, column] = std::div(cell, columns);
      Charge(insert);
      DrawBlock(insert,
                QTransform(grid)
                    .translate(column * insert.Number(44), row * insert.Number(45))
                    .scale(insert.Number(41, 1), insert.Number(42, 1)),
                context);
    }
    for (const TRecord& attribute : insert.Parts) Draw(attribute, context);
  }

  void DrawBlock(const TRecord& user, QTransform placement, TContext context) {
    constexpr int kDeepest = 64;  // also stops blocks that insert themselves
    const auto block = FFile.Blocks.constFind(KeyOf(user.Text(2)));
    if (block == FFile.Blocks.constEnd()) return;
    if (++context.Depth > kDeepest) ThrowDamagedDrawing();
    context.Placement = placement.translate(-block->Base.x(), -block->Base.y()) * context.Placement;
    for (const TRecord& entity : block->Entities) Draw(entity, context);
  }

  const TFile FFile;
  const TRecord FNone{};  // returned for names that are missing in a table
  TLineArt FArt;
};

}  // namespace
}  // namespace dxf

TVectorImage ReadDxf(const QByteArray& file) {
  return dxf::TRenderer(dxf::Parse(file)).Run();
}

}  // namespace orv
