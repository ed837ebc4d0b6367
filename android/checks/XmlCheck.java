import java.io.File;
import javax.xml.parsers.DocumentBuilderFactory;

/** Fails at the first of these files that is no XML. */
class XmlCheck {

    public static void main(String[] files) throws Exception {
        for (String file : files) DocumentBuilderFactory.newInstance().newDocumentBuilder().parse(new File(file));
    }
}
