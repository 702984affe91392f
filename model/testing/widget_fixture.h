// Functions for tests that add data widgets and databases to a document.
#pragma once

#include "model/document/datasources/connections.h"
#include "model/document/formulas/formula.h"
#include "model/document/operations/built_in_operations.h"
#include "model/testing/document_fixture.h"
#include "model/testing/sample_objects.h"

namespace orv::testing {

// Sets the user's locale for the lifetime of the object.
class TUserLocale {
 public:
  explicit TUserLocale(const char* name) { QLocale::setDefault(QLocale(name)); }
  TUserLocale(const TUserLocale&) = delete;
  ~TUserLocale() { QLocale::setDefault(FBefore); }

 private:
  const QLocale FBefore;
};

// Adds a step with constant operands to a formula.
inline TzelFormulaConstructionItem& AddStep(TzelFormula& formula, TzelOperationType type,
                                            const QVariantList& operands) {
  TzelFormulaConstructionItem& step = formula.GetFormulaConstruction().Add();
  step.SetOperation(&BuiltInOperation(type));
  for (const QVariant& value : operands) step.Operands().Add().SetConstValue(value);
  return step;
}

inline TzelDatalink& LinkOf(TzelFormulaConstructionItem& step, int operand) {
  return *step.Operands().GetItem(operand).GetDataLink();
}

inline void LinkToField(TzelDatalink& link, TzelDatasource& datasource, const QString& field) {
  link.SetZelDatasource(&datasource);
  link.SetFieldName(field);
}

class WidgetTest : public DocumentTest {
 protected:
  WidgetTest() {
    RegisterSampleObjects();
    Document.SetFormatSettings(TFormatSettings::FromLocale(QLocale("de_DE")));
    Document.OnObjectsDBLoadError = [this](auto&, auto*, const QString& text, int) {
      Errors += text;
    };
  }

  // Adds a text that shows the widget.
  TSampleText& Showing(TZWDeShapeBase& widget) {
    auto& text = Add<TSampleText>();
    text.GetDataLink()->SetVariable(&widget);
    return text;
  }
  // Adds a text that shows the field.
  TSampleText& Showing(TzelDatasource& datasource, const QString& field) {
    auto& text = Add<TSampleText>();
    LinkToField(*text.GetDataLink(), datasource, field);
    return text;
  }

  // Adds a datasource with its own connection, and leaves it closed.
  TzelDatasource& AddDatasource(const QString& connectionString, const QString& sql) {
    TzelDBConnection& connection = Document.GetDBConnections().Add();
    connection.SetConnectionName("Shop");
    connection.SetConnectionString(connectionString);
    TzelDatasource& datasource = connection.Datasources().Add();
    datasource.SetDatasourceName("Items");
    datasource.SetSQLText(sql);
    return datasource;
  }

  // Simulates a print run and returns the object's text on each label.
  static QStringList Print(TzelObjectsDB& document, const TZWDeShapeBase& object, int labels) {
    QStringList texts;
    document.PrepareForPrinting(-1);
    for (int made = 1; made <= labels; ++made) {
      texts.append(object.GetText());
      document.ComputeNextValue(-1, 1, made, 0);
    }
    document.AfterPrinting();
    return texts;
  }
};

}  // namespace orv::testing
