import type { Plugin, Rolldown } from 'vite';

/** The file with the code of a large module: the one that is compiled before the first screen can show. */
export const plainScriptOf = ({ name, fileName }: Rolldown.OutputChunk): string | null =>
  name === 'main' ? fileName.replace(/\.js$/, '.plain.js') : null;

/**
 * Chromium keeps what it has compiled of plain scripts for the next start; modules it compiles anew each
 * time, and a start with a full log takes a tenth longer. So the code of a large module becomes one function
 * in a plain script, and the module itself only loads that and hands over what it imports. It exports the
 * values of the start: a variable that another file imports must not change later.
 */
export const plainScripts: Plugin = {
  name: 'plain-scripts',
  apply: 'build',
  generateBundle: {
    order: 'post',
    handler(_, bundle) {
      for (const chunk of Object.values(bundle)) {
        const fileName = chunk.type === 'chunk' && plainScriptOf(chunk);
        if (!fileName) continue;
        const { imports, body, exports } = takeApart(chunk.code, this.parse(chunk.code));
        const given = ['meta', ...imports.map((_, i) => `import${i}`)].join(', ');
        // Browsers that know the first line compile all functions at once, beside the page.
        const source = `//# allFunctionsCalledOnLoad
document.currentScript.run = (${given}) => {
'use strict';
${body.replaceAll('import.meta', 'meta')}
};
`;
        this.emitFile({ type: 'asset', fileName, source });
        // Exports have short names, and "do" is one of them: no variable can be called that.
        chunk.code = `${imports.map((from, i) => `import * as import${i} from '${from}';`).join('\n')}
const meta = import.meta;
const script = document.createElement('script');
script.src = '/${fileName}';
await new Promise((resolve, reject) => {
  script.onload = resolve;
  script.onerror = () => reject(new Error('Not loaded: ' + script.src));
  document.head.append(script);
});
const { ${exports.map((name, i) => `${name}: export${i}`).join(', ')} } = script.run(${given});
export { ${exports.map((name, i) => `export${i} as ${name}`).join(', ')} };
`;
      }
    },
  },
};

/** Its imports are in `import0` and so on, and it returns what it exports. */
function takeApart(
  code: string,
  { body: statements }: ReturnType<Rolldown.PluginContext['parse']>,
) {
  const imports: string[] = [];
  const exports: string[] = [];
  let before = '';
  let body = '';
  let after = '';
  for (const statement of statements) {
    if (statement.type === 'ImportDeclaration') {
      const names = statement.specifiers.map(specifier => {
        if (specifier.type !== 'ImportSpecifier') throw new Error('Only names can be imported');
        return `${nameOf(specifier.imported)}: ${specifier.local.name}`;
      });
      before += `const { ${names.join(', ')} } = import${imports.length};\n`;
      imports.push(statement.source.value);
    } else if (statement.type === 'ExportNamedDeclaration' && !statement.declaration) {
      const names = statement.specifiers.map(({ local, exported }) => {
        exports.push(nameOf(exported));
        return `${nameOf(exported)}: ${nameOf(local)}`;
      });
      after = `return { ${names.join(', ')} };`;
    } else {
      body += `${code.slice(statement.start, statement.end)};\n`;
    }
  }
  return { imports, exports, body: before + body + after };
}

function nameOf(node: object): string {
  if ('name' in node) return String(node.name);
  throw new Error('Names in quotes cannot be passed on');
}
