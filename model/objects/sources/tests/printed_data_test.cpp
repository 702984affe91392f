#include "model/objects/sources/printed_data.h"

#include <gmock/gmock.h>

#include "model/document/formulas/formula.h"
#include "model/document/operations/built_in_operations.h"
#include "model/document/prompts/prompt.h"
#include "model/testing/document_fixture.h"
#include "model/testing/label_objects.h"

namespace orv::testing {
namespace {

using ::testing::UnorderedElementsAre;

class PrintedData : public DocumentTest {
 protected:
  TzelText& Showing(const QString& name, const QString& column) {
    TzelText& text = AddText(Document, "");
    text.SetName(name);
    text.DataLink().SetZelDatasource(Records.DataLink().zelDatasource());
    text.DataLink().SetFieldName(column);
    return text;
  }

  const TzelText& Records = AddCsvRecords(Document, Folder.Path(), "Code;Name\n7;Pear\n");
};

TEST_F(PrintedData, NamesTheColumnsThatAreGone) {
  auto& source = dynamic_cast<TzelDatasource&>(*Records.DataLink().zelDatasource());
  Showing("Text", "name");
  EXPECT_TRUE(MissingColumns(Document).empty());

  Showing("PriceText", "Price");
  Showing("Hidden", "Size").SetInvisible(true);
  auto& formula = Add<TzelFormula>();
  formula.SetName("Sum");
  TzelFormulaConstructionItem& step = formula.GetFormulaConstruction().Add();
  step.SetOperation(&BuiltInOperation(TzelOperationType::optAddition));
  TzelDatalink& operand = *step.Operands().Add().GetDataLink();
  operand.SetZelDatasource(&source);
  operand.SetFieldName("Weight");
  AddText(Document, "").DataLink().SetVariable(&formula);
  auto& prompt = Add<TzelPrompt>();
  prompt.SetName("Article");
  prompt.GetLookupDataLink().SetZelDatasource(&source);
  prompt.GetLookupDataLink().SetKeyField("No");
  source.DBConnection().SetQtyFieldName("Qty");
  const auto missing = [&] {
    QStringList lines;
    for (const auto& [column, object] : MissingColumns(Document)) lines += object + ": " + column;
    return lines;
  };
  EXPECT_THAT(missing(), UnorderedElementsAre("PriceText: Price", "Sum: Weight", "Article: No",
                                              "Qty Field: Qty"));

  source.Close();
  EXPECT_TRUE(missing().isEmpty()) << "nobody knows the columns";
  EXPECT_TRUE(IsPrinted(source, Document));
}

}  // namespace
}  // namespace orv::testing
